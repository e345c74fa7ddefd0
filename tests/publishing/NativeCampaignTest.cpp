/*
 * Tests films in two layers. The first tests give FilmReader whole, damaged and forged bytes, and
 * expect pictures or a std::runtime_error. The others put a player on a scene object, let the
 * pretended SDK name a film in the cache folder, and follow it from Show() through the moving
 * picture and clicks to the report of its end. Pictures arrive some time after Show() has
 * returned, so these tests wait with Eventually().
 */
#include <random>

#include "engine/device/Application.h"
#include "engine/render/Camera.h"
#include "engine/resource/Files.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "publishing/DeviceFixture.h"
#include "publishing/ads/DravoNativeCampaignVideoPlayer.h"
#include "support/Eventually.h"
#include "support/Folders.h"

namespace game {
namespace {

using testing::Contains;

// The path is relative to the cache folder, where the constructor of the fixture puts the film.
constexpr const char* Film = R"({"videoId": "v1", "path": "promo/film.mp4"})";

std::string ReadFilm() {
    return Files::Read(projectFolder + "/build/content/Default.mp4").value_or("");
}

// Anything may come from a server: what can't be played is an error, never a crash.
TEST(Films, MayBeDamaged) {
    const std::string whole = ReadFilm();
    FilmReader reader(whole);
    const auto first = reader.Next(0, true);
    ASSERT_TRUE(first);
    EXPECT_EQ(first->width, 640);
    EXPECT_EQ(first->height, 360);
    // Next() gives the first picture that isn't earlier than the time asked for. At 15 pictures a
    // second, 4.1 lies 0.1 into the second round, between the pictures at 1/15 and 2/15. The time
    // given back counts on over the rounds. Without repeating there is nothing after 4 seconds.
    EXPECT_NEAR(reader.Next(2, true)->time, 2, 0.001);
    EXPECT_NEAR(reader.Next(4.1, true)->time, 4 + 2 / 15.0, 0.001) << "It begins anew after 4 s.";
    EXPECT_FALSE(FilmReader(whole).Next(4.1, false));

    const std::size_t tables = whole.rfind("moov");
    std::string longTimes = whole;  // as some programs write them; the film doesn't depend on it
    // The byte after the four letters is the version of the box; 1 stands for times of 64 bits.
    longTimes.at(whole.find("mvhd", tables) + 4) = 1;
    EXPECT_TRUE(FilmReader(longTimes).Next(0, false));

    // A fixed seed, so that a failure comes back in the next run.
    std::minstd_rand random(7);
    int unreadable = 0;
    for (int i = 0; i < 150; ++i) {
        // Every fourth film is also cut off at a random length. For example, film 4 is cut and
        // gets five changed bytes, while film 5 stays whole and gets one, among the tables.
        std::string film = i % 4 ? whole : whole.substr(0, random() % whole.size());
        // Where the tables lie, mostly.
        const std::size_t from = i % 3 && film.size() > tables ? tables : 0;
        for (int changes = 1 + i % 5; changes > 0; --changes)
            film[from + random() % (film.size() - from)] = static_cast<char>(random());
        // Only this kind of exception counts as unreadable; another one fails the test.
        try {
            FilmReader damaged(film);
            damaged.Next(0.2, true);
        } catch (const std::runtime_error&) {
            ++unreadable;
        }
    }
    // Many changes hit bytes that don't matter. This makes sure that enough of them did.
    EXPECT_GT(unreadable, 25);
}

// Four bytes with the highest first, as MP4 files have them: 1000 becomes 00 00 03 E8.
std::string Number(std::size_t number) {
    std::string bytes;
    for (const int shift : {24, 16, 8, 0}) bytes += static_cast<char>(number >> shift);
    return bytes;
}
// The length at the front counts itself and the name, hence the 8: twelve bytes inside give a box
// of 20.
std::string Box(const std::string& name, const std::string& inside) {
    return Number(inside.size() + 8) + name + inside;
}

// A few bytes that say they are a thousand pictures would keep a core busy for minutes.
TEST(Films, AreNotLargerThanTheirFile) {
    const std::string whole = ReadFilm(), nothing = Number(0), one = Number(1);
    // The description of the picture format is taken from the real film. Both positions go back by
    // 4 because the length of a box stands before its name.
    const std::size_t format = whole.rfind("stsd") - 4, formatEnd = whole.rfind("stts") - 4;
    std::string sameplace;
    for (int i = 0; i < 1000; ++i) sameplace += Number(1000);
    // Claims 1000 pictures of 10000 bytes each, one to a chunk, and puts all chunks at the same
    // offset, 1000. That makes ten million bytes of pictures out of a table of a few thousand.
    const std::string tables = whole.substr(format, formatEnd - format) +
                               Box("stsz", nothing + Number(10000) + Number(1000)) +
                               Box("stsc", nothing + one + one + one + one) +
                               Box("stco", nothing + Number(1000) + sameplace);
    // "vide" makes it a track of pictures; the zeros only fill the fields before it.
    const std::string media = Box("mdhd", std::string(24, '\0')) +
                              Box("hdlr", std::string(8, '\0') + "vide") +
                              Box("minf", Box("stbl", tables));
    EXPECT_THROW(FilmReader(Box("moov", Box("trak", Box("mdia", media))) + whole),
                 std::runtime_error);
}

TEST(Films, AreUnpackedAsLongAsSomebodyWantsThem) {
    std::stop_source unwanted;
    FilmReader reader(ReadFilm(), unwanted.get_token());
    EXPECT_TRUE(reader.Next(0, true));
    unwanted.request_stop();
    // Without the stop the reader would have to go round the film up to this time; now it gives
    // nothing.
    EXPECT_FALSE(reader.Next(1e9, true));
}

class NativeCampaignTest : public DeviceTest {
protected:
    NativeCampaignTest() {
        files.Add("cache/promo/film.mp4", ReadFilm());
        files.Add("cache/broken.mp4", "no film");
        device->Tell("NativeCampaign.getProperties", std::string(Film));
    }
    // The player shows its pictures on the RawImage and takes its clicks from the Button, both on
    // its own object.
    DravoNativeCampaignVideoPlayer& AddPlayer() {
        SceneObject& object = SceneObject::CreateRect("Film");
        object.AddComponent<RawImage>();
        object.AddComponent<Button>();
        return object.AddComponent<DravoNativeCampaignVideoPlayer>();
    }
    // Asked for anew at each use, because a test may start the engine again in between.
    static Ref<IDravoNativeCampaign> Service() { return DravoMgr::Instance()->GetNativeCampaign(); }
};

TEST_F(NativeCampaignTest, PlaysTheSdksFilm) {
    DravoNativeCampaignVideoPlayer& player = AddPlayer();  // before the SDK is there
    Start();
    // Refused until the SDK has reported that it is ready, and after that wherever no player has
    // that place.
    EXPECT_FALSE(Service()->Show("homeScreen"));
    Report("OnDravoReady");
    EXPECT_FALSE(Service()->Show("elsewhere"));
    ASSERT_TRUE(Service()->Show("homeScreen"));
    EXPECT_THAT(device->Calls(), Contains("NativeCampaign.onShown(v1, homeScreen)"));
    const Ref<RawImage> image = player.GetComponent<RawImage>();
    ASSERT_TRUE(Eventually([&] { return !!image->GetTexture(); }));
    const auto pixels = image->GetTexture()->GetPixels();
    EXPECT_TRUE(Eventually([&] { return image->GetTexture()->GetPixels() != pixels; }))
        << "It moves.";
    player.GetComponent<Button>()->Click();
    EXPECT_THAT(device->Calls(), Contains("NativeCampaign.onClicked(v1)"));

    // A second player of the same place doesn't disturb the first.
    AddPlayer().GetObject().SetActive(false);
    EXPECT_TRUE(player.IsPlaying());
    // Switching the object off ends the film and frees the player from its place, so Show() finds
    // nobody until the object is on again.
    player.GetObject().SetActive(false);
    EXPECT_EQ(CountCalls("NativeCampaign.onHidden(v1)"), 1);
    EXPECT_FALSE(player.IsPlaying());
    EXPECT_FALSE(Service()->Show("homeScreen"));
    player.GetObject().SetActive(true);
    EXPECT_TRUE(Service()->Show("homeScreen"));

    // Hidden while the SDK fails, it still reports each click once.
    device->Tell("NativeCampaign.onHidden",
                 [](const JavaValues&) -> JavaValue { throw JavaError("It is gone."); });
    player.GetObject().SetActive(false);
    player.GetObject().SetActive(true);
    player.GetComponent<Button>()->Click();
    // One click from the first showing and this one. A handler connected twice would make it
    // three.
    EXPECT_EQ(CountCalls("NativeCampaign.onClicked(v1)"), 2);

    // The SDK also hears of the end when the whole scene goes.
    EXPECT_TRUE(Service()->Show("homeScreen"));
    // Earlier hidings count too, the failed ones among them, so only the difference matters.
    const int hidden = CountCalls("NativeCampaign.onHidden(v1)");
    player.GetObject().DestroyNow();
    EXPECT_EQ(CountCalls("NativeCampaign.onHidden(v1)"), hidden + 1);
}

TEST_F(NativeCampaignTest, EndsWithWhatCantBePlayed) {
    Start();
    DravoNativeCampaignVideoPlayer& player = AddPlayer();
    // Refused by Show() itself: no properties, no object, no id, and paths that are empty or lead
    // out of the cache folder.
    for (const char* properties :
         {"", "[]", R"({"path": "promo/film.mp4"})", R"({"videoId": "v", "path": "../film.mp4"})",
          R"({"videoId": "v", "path": ""})", R"({"videoId": "v", "path": "/etc/passwd"})"}) {
        device->Tell("NativeCampaign.getProperties", std::string(properties));
        EXPECT_FALSE(Service()->Show("homeScreen")) << properties;
    }
    // These properties are in order, so Show() agrees. The fault appears only when the file is
    // read, and then ends the playing.
    for (const char* file : {"broken.mp4", "missing.mp4"}) {
        device->Tell("NativeCampaign.getProperties",
                     fmt::format(R"({{"videoId": "v", "path": "{}"}})", file));
        EXPECT_TRUE(Service()->Show("homeScreen"));
        EXPECT_TRUE(Eventually([&] { return !player.IsPlaying(); })) << file;
    }
    EXPECT_TRUE(console->Have("DravoNativeCampaignVideoPlayer::OnError: "));
    // Stopped before it began.
    device->Tell("NativeCampaign.getProperties", std::string(Film));
    EXPECT_TRUE(Service()->Show("homeScreen"));
    EXPECT_TRUE(Service()->Hide("homeScreen"));
    // This wait must run out for the test to pass, so it gets a limit of its own.
    EXPECT_FALSE(Eventually([&] { return !!player.GetComponent<RawImage>()->GetTexture(); }, 7));
}

TEST_F(NativeCampaignTest, TellsTheSdkWhereARectangleIs) {
    Start();
    Application::SetScreen(1200, 900, 0);
    SceneObject& eye = SceneObject::Create("Eye");
    const Ref<Camera> camera = &eye.AddComponent<Camera>();
    camera->SetOrthographic(true);
    SceneObject& canvas = SceneObject::CreateRect("Canvas", &eye.GetTransform());
    canvas.AddComponent<Canvas>();
    SceneObject& place = SceneObject::CreateRect("Place", &canvas.GetTransform());
    const auto rect = Ref<RectTransform>(dynamic_cast<RectTransform*>(&place.GetTransform()));
    rect->SetSizeDelta({256, 192});
    // The canvas turns out to be 1024 by 768 units, in the shape of the 1200 by 900 screen: 256
    // and 192 are a quarter of each. The first two numbers are the middle of the rectangle, as its
    // corner would be at 37.5.
    device->Tell("NativeCampaign.showLocation", [](const JavaValues& values) {
        for (const auto& [index, percent] :
             {std::pair(1, 50.0f), {2, 50}, {3, 25}, {4, 25}, {5, 0}})
            EXPECT_NEAR(std::get<float>(values.at(index)), percent, 0.01) << index;
        return JavaValue(true);
    });
    EXPECT_TRUE(Service()->ShowLocation("homeScreen", rect, camera));
    EXPECT_FALSE(Service()->ShowLocation("homeScreen", nullptr, camera));
}

// The developers' tools have no SDK, but a film of their own.
TEST_F(NativeCampaignTest, PlaysTheShippedFilmInTheEditor) {
    // The facts have to be set before Begin(), which starts the engine with them. The film is
    // Default.mp4 from the shipped folder, and nobody has to report that an SDK is ready.
    options.facts.isEditor = true;
    options.facts.shippedFolder = projectFolder + "/build/content";
    Begin();
    Start();
    DravoNativeCampaignVideoPlayer& player = AddPlayer();
    EXPECT_TRUE(Service()->Show("homeScreen"));
    EXPECT_TRUE(Eventually([&] { return !!player.GetComponent<RawImage>()->GetTexture(); }));
}

}  // namespace
}  // namespace game
