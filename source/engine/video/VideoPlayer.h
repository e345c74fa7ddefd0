#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <stop_token>
#include <string>

#include "engine/device/Prepared.h"
#include "engine/object/Component.h"
#include "engine/object/Event.h"
#include "engine/render/Texture.h"
#include "engine/video/FilmReader.h"
#include "engine/video/VideoClip.h"

namespace engine {

// Plays the pictures of an MP4 film into a texture, without its sound. Other cores unpack them; a
// film that is too large for that runs slower.
class VideoPlayer : public Component {
public:
    ~VideoPlayer() override;
    void Describe(Fields& fields) override;
    void OnFirstFrame() override;
    void OnFrame() override;

    void SetClip(std::shared_ptr<VideoClip> clip);
    void SetFile(std::filesystem::path file) {
        SetClip(std::make_shared<VideoClip>(std::move(file)));
    }
    void SetPlayOnStart(bool play) { m_playOnStart = play; }
    void SetLooping(bool loops) { m_loops = loops; }

    // Reads the film. Either event follows in a later frame.
    void Prepare();
    bool IsPrepared() const { return m_reader != nullptr; }
    Event<>& PrepareCompleted() { return m_prepared; }
    Event<const std::string&>& ErrorReceived() { return m_failed; }

    // As soon as it is prepared.
    void Play();
    bool IsPlaying() const { return m_isPlaying; }
    // Lets go of the film: it begins anew the next time.
    void Stop();
    // What it plays into; none before it is prepared.
    const std::shared_ptr<Texture>& GetTexture() const { return m_texture; }

private:
    using Picture = FilmReader::Picture;
    struct Opened {
        std::shared_ptr<FilmReader> reader;
        std::optional<Picture> picture;
        std::string fault;
    };
    static Opened Open(const std::filesystem::path& file, std::stop_token unwanted);
    void FinishPreparing();
    void UnpackNext();
    void Show(Picture picture);

    std::shared_ptr<VideoClip> m_clip;
    bool m_playOnStart = true;
    bool m_loops = false;
    bool m_isPlaying = false;
    double m_time = 0;
    std::stop_source m_unwanted;  // the film that is being read
    std::shared_ptr<FilmReader> m_reader;
    std::optional<Prepared<Opened>> m_opening;
    std::optional<Prepared<std::optional<Picture>>> m_unpacking;
    std::optional<Picture> m_next;
    std::shared_ptr<Texture> m_texture;
    Event<> m_prepared;
    Event<const std::string&> m_failed;
};

// Makes films and their player known.
void InstallVideo();

}  // namespace engine
