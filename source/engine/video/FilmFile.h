#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The pictures of an MP4 file as they lie there, packed as H.264. Its sound is passed over.
class FilmFile {
public:
    // Raises std::runtime_error for what isn't such a film.
    explicit FilmFile(std::string bytes);

    std::size_t CountPackets() const { return m_packets.size(); }
    // In the order and form in which they are unpacked. The first one comes with what the others
    // rely on.
    std::string GetPacket(std::size_t index) const;
    // When each picture is shown, in seconds and in the order of showing.
    const std::vector<double>& GetTimes() const { return m_times; }
    double GetLength() const { return m_length; }

private:
    struct Packet {
        std::size_t begin, size;
    };
    void ReadTrack(std::string_view media);
    void ReadFormat(std::string_view formats);
    void ReadPackets(std::string_view tables);
    void ReadTimes(std::string_view tables, double ticksPerSecond);

    std::string m_bytes;
    std::string m_head;
    std::size_t m_lengthSize = 4;  // bytes that tell how long a part of a packet is
    std::vector<Packet> m_packets;
    std::vector<double> m_times;
    double m_length = 0;
};

}  // namespace engine
