/*
 * Plays a film into a texture from the frame loop, while reading and unpacking run as Prepared
 * jobs. Prepare starts Open, OnFrame hands its result to FinishPreparing, and from then on one
 * picture is unpacked ahead, waits in m_next until m_time reaches it and is shown. A new unpacking
 * job begins only after the result of the former has been taken, so two jobs never share a reader.
 * Stop drops the jobs and the reader, and the next Prepare opens the film anew.
 */
#include "engine/video/VideoPlayer.h"

#include <fmt/format.h>

#include <fstream>
#include <iterator>
#include <stdexcept>

#include "engine/object/Types.h"
#include "engine/resource/Resources.h"
#include "engine/routine/Clock.h"

namespace engine {
namespace {

constexpr std::uintmax_t LargestFile = 256u << 20;

}  // namespace

void VideoPlayer::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("clip", m_clip);
    fields("playOnStart", m_playOnStart);
    fields("loops", m_loops);
}

void VideoPlayer::OnFirstFrame() {
    if (m_playOnStart && m_clip) Play();
}

// Without the Stop, Prepare would find the old reader and return, and the new clip would not be
// opened. The texture keeps the last picture.
void VideoPlayer::SetClip(std::shared_ptr<VideoClip> clip) {
    Stop();
    m_clip = std::move(clip);
}

// Others may still be unpacking, and its members wait for them.
VideoPlayer::~VideoPlayer() {
    m_unwanted.request_stop();
}

// Works on its arguments alone, as it runs beside the frame loop. Errors become text in fault;
// when that is empty, both reader and picture are set. Unpacking the first picture here lets a
// broken film fail before it counts as prepared.
VideoPlayer::Opened VideoPlayer::Open(const std::filesystem::path& file, std::stop_token unwanted) {
    Opened opened;
    try {
        if (std::filesystem::file_size(file) > LargestFile)
            throw std::runtime_error("it is too large");
        std::ifstream stream(file, std::ios::binary);
        opened.reader = std::make_shared<FilmReader>(
            std::string(std::istreambuf_iterator<char>(stream), {}), std::move(unwanted));
        opened.picture = opened.reader->Next(0, false);
        if (!opened.picture) throw std::runtime_error("its pictures are broken");
    } catch (const std::exception& error) {
        opened.fault = fmt::format("{} can't be played: {}", file.string(), error.what());
    }
    return opened;
}

void VideoPlayer::Prepare() {
    if (m_reader || m_opening || !m_clip) return;
    // A stop can't be taken back, so each film needs a source of its own.
    m_unwanted = {};
    m_opening.emplace([clip = m_clip, unwanted = m_unwanted.get_token()] {
        return Open(clip->GetFile(), unwanted);
    });
    m_opening->Begin();
}

void VideoPlayer::FinishPreparing() {
    Opened opened = m_opening->Take();
    m_opening.reset();
    if (!opened.fault.empty()) {
        m_isPlaying = false;
        return m_failed.Invoke(opened.fault);
    }
    m_reader = std::move(opened.reader);
    m_time = 0;
    Show(std::move(*opened.picture));
    UnpackNext();
    // Comes last, so that a handler finds the texture filled. It may even call Stop, since OnFrame
    // looks at m_reader again afterwards.
    m_prepared.Invoke();
}

void VideoPlayer::Play() {
    Prepare();
    m_isPlaying = true;
}

void VideoPlayer::Stop() {
    m_isPlaying = false;
    m_unwanted.request_stop();
    m_opening.reset();
    m_unpacking.reset();
    m_next.reset();
    m_reader.reset();
}

// Pictures already overdue are left out: with m_time at 2.05 and pictures every 0.04 seconds, the
// one at 2.08 comes next. The job holds copies, so a change of m_loops counts from the following
// job on.
void VideoPlayer::UnpackNext() {
    m_unpacking.emplace([reader = m_reader, from = m_time, loops = m_loops] {
        try {
            return reader->Next(from, loops);
        } catch (const std::exception&) {  // a film that breaks off ends there
            return std::optional<Picture>();
        }
    });
    m_unpacking->Begin();
}

void VideoPlayer::OnFrame() {
    if (m_opening && m_opening->IsReady()) FinishPreparing();
    if (!m_isPlaying || !m_reader) return;
    if (!m_next) {
        // The clock stands still while a picture is missing, so slow unpacking slows the film
        // down.
        if (!m_unpacking->IsReady()) return;
        m_next = m_unpacking->Take();
        if (!m_next) return Stop();
    }
    m_time += Clock::FrameTime();
    if (m_time < m_next->time) return;
    Show(*std::exchange(m_next, std::nullopt));
    UnpackNext();
}

void VideoPlayer::Show(Picture picture) {
    // The texture is replaced only when the size changes; whoever holds the old one then has to
    // ask GetTexture again.
    if (!m_texture || m_texture->GetWidth() != picture.width ||
        m_texture->GetHeight() != picture.height)
        m_texture = std::make_shared<Texture>(picture.width, picture.height, Color32(), false);
    m_texture->SetPixels(std::move(picture.pixels));
    m_texture->Upload();
}

void InstallVideo() {
    Types::Add<VideoPlayer>();
    // Loading a clip merely notes its path. A broken file shows up in Prepare, through
    // ErrorReceived.
    Resources::AddLoader(
        typeid(VideoClip), ".mp4",
        [](const std::filesystem::path& file, const std::string&) -> std::shared_ptr<Resource> {
            return std::make_shared<VideoClip>(file);
        });
}

}  // namespace engine
