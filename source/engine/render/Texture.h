#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/Prepared.h"
#include "engine/render/Color32.h"
#include "engine/render/GpuObject.h"
#include "engine/resource/Resource.h"

namespace engine {

enum class TextureFilter { Point, Linear };
enum class TextureWrap { Clamp, Repeat };

// A picture for materials and the interface: 8 bits for red, green, blue and alpha, row 0 at v = 0,
// its lower edge. Its pixels can be read and written also without a window. What is written shows
// when it is uploaded.
class Texture : public Resource {
public:
    // Larger pictures aren't this game's, but might be an attempt to use up all memory.
    static constexpr int LargestSide = 8192;
    // The same for those that a server sends.
    static constexpr int LargestFromServer = 2048;

    // Filled with one colour. Without alpha every pixel is opaque, and stays so in files.
    Texture(int width, int height, Color32 color = {}, bool hasAlpha = true);
    ~Texture() override;

    // From the bytes of a PNG or JPEG file. None, with a message, when they aren't a picture or are
    // one with a longer side.
    static std::shared_ptr<Texture> Decode(std::string_view bytes, const std::string& name,
                                           int largestSide = LargestSide);
    static std::shared_ptr<Texture> ReadFile(const std::filesystem::path& file);
    // The same, but only its size is read at once, and other cores unpack it until somebody needs
    // its pixels. One that turns out to be broken then is clear.
    static std::shared_ptr<Texture> DecodeMeanwhile(std::string bytes, const std::string& name,
                                                    int largestSide = LargestSide);
    // The bytes of a PNG file.
    std::string EncodePng() const;

    int GetWidth() const { return m_width; }
    int GetHeight() const { return m_height; }
    bool HasAlpha() const { return m_hasAlpha; }

    // width x height pixels, row by row from the lower edge.
    const std::vector<Color32>& GetPixels() const;
    // To write into; Upload shows it. The number of pixels must stay.
    std::vector<Color32>& EditPixels();
    // Takes as many pixels as the texture has; anything else is reported and changes nothing.
    void SetPixels(std::vector<Color32> pixels);
    // Shows what was written since the last time.
    void Upload() { m_isUploaded = false; }

    TextureFilter GetFilter() const { return m_filter; }
    void SetFilter(TextureFilter filter);
    // Makes smaller copies of itself at every upload, so that it is smooth also where it is drawn
    // small. Textures from files do that anyway.
    void KeepLevels();
    TextureWrap GetWrap() const { return m_wrap; }
    void SetWrap(TextureWrap wrap);

    // Gives it to the driver before it is drawn, if that needs no waiting; false when it does.
    bool SendAhead() const;

    // One white pixel: what stands in for a missing texture.
    static const std::shared_ptr<Texture>& White();

    // For drawing: the texture's name in the drawing context, made when first asked for.
    virtual unsigned GetGpuName() const;

protected:
    struct Bare {};
    Texture(int width, int height, bool hasAlpha, Bare);

    bool HasLevels() const { return m_hasLevels; }

    mutable GpuObject m_gpu;

private:
    // What a file holds, ready to be drawn at any size.
    struct Picture {
        std::vector<Color32> pixels;
        std::vector<std::vector<Color32>> smaller;  // each level half as wide and high
        std::string fault;                          // when it is broken
    };
    // The file that a texture was read from.
    struct Source {
        std::string bytes;
        std::string name;
    };
    static Picture Unpack(const Source& source);
    void BeginUnpacking() const;
    // Takes what was unpacked. False, with a message, when it turned out to be broken.
    bool Settle() const;
    void Send() const;

    int m_width, m_height;
    bool m_hasAlpha;
    bool m_hasLevels = false;
    TextureFilter m_filter = TextureFilter::Linear;
    TextureWrap m_wrap = TextureWrap::Clamp;
    // While nobody has changed it: it can be unpacked again, so the pixels needn't stay when they
    // have been uploaded.
    mutable std::shared_ptr<const Source> m_source;
    mutable std::vector<Color32> m_pixels;
    mutable std::vector<std::vector<Color32>> m_smaller;  // until they are uploaded
    mutable std::optional<Prepared<Picture>> m_unpacking;
    mutable bool m_hasRoom = false;  // in the drawing context
    mutable bool m_isUploaded = false;
    mutable bool m_isSetUp = false;  // filter and wrap
};

}  // namespace engine
