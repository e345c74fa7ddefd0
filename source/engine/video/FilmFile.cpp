/*
 * Takes the first H.264 picture track out of an MP4 file held in memory. The constructor finds the
 * track; ReadTrack then reads the format, the place of each packet and the times, in that order,
 * because the times are counted by the packets. Packets are kept as offsets into m_bytes, and
 * GetPacket rewrites them on demand for a decoder. All reading goes through Bytes, so a table that
 * is too short ends in an exception.
 */
#include "engine/video/FilmFile.h"

#include <algorithm>
#include <stdexcept>

namespace engine {
namespace {

constexpr std::size_t MostPictures = 1'000'000;
// The length is given because the zeros would end a plain string at once.
constexpr std::string_view PartMark("\0\0\0\1", 4);

// Numbers and bytes from the front of a piece of the file.
class Bytes {
public:
    explicit Bytes(std::string_view bytes) : m_rest(bytes) {}

    std::string_view Take(std::uint64_t size) {
        if (size > m_rest.size()) throw std::runtime_error("it ends too early");
        const std::string_view taken = m_rest.substr(0, size);
        m_rest.remove_prefix(size);
        return taken;
    }
    std::uint64_t Number(int size) {
        std::uint64_t number = 0;
        for (const char byte : Take(static_cast<std::uint64_t>(size)))
            number = number << 8 | static_cast<unsigned char>(byte);
        return number;
    }
    std::size_t Size() const { return m_rest.size(); }

private:
    std::string_view m_rest;
};

// The file is made of boxes, each with its size and name before it.
template <class F>
void EachBox(std::string_view bytes, F&& use) {
    for (Bytes rest(bytes); rest.Size() >= 8;) {
        std::uint64_t size = rest.Number(4), head = 8;
        const std::string_view name = rest.Take(4);
        // A size of 1 means that the real one follows in 8 bytes. Sizes include the head, so a
        // plain box of 24 holds 16 bytes.
        if (size == 1) {
            size = rest.Number(8);
            head = 16;
        }
        if (size == 0) size = head + rest.Size();  // up to the end
        // Without this the subtraction below would wrap round to a huge number.
        if (size < head) throw std::runtime_error("a box is too small");
        use(name, rest.Take(size - head));
    }
}

// The first box of that name, inside of others: "mdia/minf". Empty when there is none.
std::string_view Find(std::string_view bytes, std::string_view path) {
    const std::string_view wanted = path.substr(0, path.find('/'));
    std::string_view found;
    EachBox(bytes, [&](std::string_view name, std::string_view box) {
        if (found.empty() && name == wanted) found = box;
    });
    // A missing box leaves an empty view, in which the rest of the path isn't found either.
    return wanted == path ? found : Find(found, path.substr(wanted.size() + 1));
}

// A table that says how many times in a row each number comes.
class Runs {
public:
    explicit Runs(std::string_view table) : m_table(table), m_isMissing(table.empty()) {
        if (!m_isMissing) m_table.Take(8);  // its version and the number of rows
    }
    std::uint32_t Next() {
        // Without a table each number is 0, which suits delays, as a file may leave them out.
        if (m_isMissing) return 0;
        // A loop, since a row may have a count of 0. The rows (2, 512) and (1, 1024) give 512,
        // 512, 1024.
        while (m_left == 0) {
            m_left = m_table.Number(4);
            m_number = static_cast<std::uint32_t>(m_table.Number(4));
        }
        --m_left;
        return m_number;
    }

private:
    Bytes m_table;
    bool m_isMissing;
    std::uint64_t m_left = 0;
    std::uint32_t m_number = 0;
};

}  // namespace

FilmFile::FilmFile(std::string bytes) : m_bytes(std::move(bytes)) {
    EachBox(Find(m_bytes, "moov"), [this](std::string_view name, std::string_view track) {
        // Only tracks are made of boxes again.
        if (name != "trak" || !m_packets.empty()) return;
        const std::string_view handler = Find(track, "mdia/hdlr");
        // The kind of track stands behind two fields of 4 bytes.
        if (handler.size() >= 12 && handler.substr(8, 4) == "vide") ReadTrack(Find(track, "mdia"));
    });
    if (m_packets.empty()) throw std::runtime_error("it has no pictures");
}

void FilmFile::ReadTrack(std::string_view media) {
    Bytes head(Find(media, "mdhd"));
    const bool isLong = head.Number(4) >> 24 == 1;
    // Version 1 stores the two dates before the time scale in 8 bytes each, version 0 in 4.
    head.Take(isLong ? 16 : 8);
    const std::uint64_t ticksPerSecond = std::max<std::uint64_t>(head.Number(4), 1);
    const std::string_view tables = Find(media, "minf/stbl");
    ReadFormat(Find(tables, "stsd"));
    ReadPackets(tables);
    ReadTimes(tables, static_cast<double>(ticksPerSecond));
}

void FilmFile::ReadFormat(std::string_view formats) {
    Bytes rest(formats);
    rest.Take(8);
    std::string_view format = Find(rest.Take(rest.Size()), "avc1");
    if (format.size() < 78) throw std::runtime_error("its pictures are packed in another way");
    // The inner boxes begin after 78 bytes of fixed fields.
    Bytes facts(Find(format.substr(78), "avcC"));
    facts.Take(4);
    // The lowest two bits hold the size less one, so 3 means lengths of 4 bytes.
    m_lengthSize = (facts.Number(1) & 3) + 1;
    for (const int mask : {31, 255})  // of the sequence, then of the pictures
        for (std::uint64_t count = facts.Number(1) & mask; count > 0; --count)
            m_head.append(PartMark).append(facts.Take(facts.Number(2)));
}

void FilmFile::ReadPackets(std::string_view tables) {
    Bytes sizes(Find(tables, "stsz")), runs(Find(tables, "stsc"));
    sizes.Take(4);
    const std::uint64_t sameSize = sizes.Number(4), count = sizes.Number(4);
    if (count > MostPictures) throw std::runtime_error("it has too many pictures");
    runs.Take(8);
    const std::string_view longOffsets = Find(tables, "co64");
    Bytes offsets(longOffsets.empty() ? Find(tables, "stco") : longOffsets);
    offsets.Take(8);

    // Packets lie in chunks; each row of the runs says from which chunk on so many lie in one.
    std::uint64_t nextRun = runs.Number(4), perChunk = 0, room = m_bytes.size();
    for (std::uint64_t chunk = 1; m_packets.size() < count; ++chunk) {
        if (chunk == nextRun) {
            perChunk = runs.Number(4);
            runs.Take(4);
            // No chunk has the number 0, so the last row holds for all that follow. Rows (1, 3)
            // and (3, 2) with 8 packets put 3, 3 and 2 into the chunks.
            nextRun = runs.Size() > 0 ? runs.Number(4) : 0;
        }
        // Each round takes an offset, so even rows without packets can't keep the loop going: the
        // offsets run out and Take throws.
        std::uint64_t begin = offsets.Number(longOffsets.empty() ? 4 : 8);
        for (std::uint64_t i = 0; i < perChunk && m_packets.size() < count; ++i) {
            const std::uint64_t size = sameSize ? sameSize : sizes.Number(4);
            // Compared by subtraction, because begin + size could overflow.
            if (begin > m_bytes.size() || size > m_bytes.size() - begin)
                throw std::runtime_error("a picture lies outside of the file");
            // All packets together may take no more than the file's size, so tables that name the
            // same bytes over and over are refused.
            if (size > room) throw std::runtime_error("its pictures are larger than the file");
            room -= size;
            m_packets.push_back({begin, size});
            begin += size;
        }
    }
}

void FilmFile::ReadTimes(std::string_view tables, double ticksPerSecond) {
    Runs lengths(Find(tables, "stts")), delays(Find(tables, "ctts"));
    double unpacked = 0, length = 0;
    for (std::size_t i = 0; i < m_packets.size(); ++i) {
        const auto delay = static_cast<std::int32_t>(delays.Next());
        m_times.push_back((unpacked + delay) / ticksPerSecond);
        length = lengths.Next();
        unpacked += length;
    }
    // Packets lie in the order of unpacking, which can differ from that of showing. With lengths
    // of 1 and delays 1, 3, 0, 0 the times are 1, 4, 2, 3, and after sorting and shifting 0, 1, 2,
    // 3. An entry therefore belongs to the picture shown at that position, not to the packet of
    // the same index.
    std::sort(m_times.begin(), m_times.end());
    const double begin = m_times.front();
    for (double& time : m_times) time -= begin;
    m_length = std::max(m_times.back() + length / ticksPerSecond, 0.01);
}

std::string FilmFile::GetPacket(std::size_t index) const {
    // The parameter sets come with packet 0 only, so a fresh decoder has to begin there. The index
    // isn't checked.
    std::string packet = index == 0 ? m_head : "";
    const auto& [begin, size] = m_packets[index];
    for (Bytes rest(std::string_view(m_bytes).substr(begin, size)); rest.Size() > m_lengthSize;) {
        const std::uint64_t part = rest.Number(static_cast<int>(m_lengthSize));
        // Each part's length gives way to the mark: 00 00 00 05 and 5 bytes become 00 00 00 01 and
        // the same 5. A length beyond the packet is cut to what is left.
        packet.append(PartMark).append(rest.Take(std::min<std::uint64_t>(part, rest.Size())));
    }
    return packet;
}

}  // namespace engine
