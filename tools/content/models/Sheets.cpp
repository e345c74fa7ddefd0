/*
 * Draws contact sheets for looking the models over by eye and registers them as recipes. AddSheets
 * only stores a path and a function for each picture; models are built and drawn when that
 * function is called with its target. A drawing function puts a Model together, turns a stance or
 * a baked clip into a pose with World, takes shots of it with a Camera, and places them in the
 * grid of one Picture that it writes at the end.
 */
#include "../Recipe.h"

#include <cmath>
#include <cstdlib>
#include <stdexcept>

#include "Acting.h"
#include "Body.h"
#include "Camera.h"
#include "Hair.h"
#include "People.h"
#include "Stances.h"
#include "Wardrobe.h"

namespace models {
namespace {

const glm::vec4 Paper(0.93f, 0.96f, 1, 1);

struct Outfit {
    const char* name;
    Person person;
    std::vector<std::string> items;  // "bridge/dress/1"
};

// Order counts: OutfitOf takes the first entry of a person, so clips are shown in bride1, groom1
// and girl1. The recipes keep references to these entries, which last because the table is static.
const Outfit Outfits[] = {
    {"bride1",
     Person::Bride,
     {"bridge/hair/1", "bridge/dress/1", "bridge/shoes/1", "bridge/veil/1", "bridge/jewelry/1"}},
    {"bride2",
     Person::Bride,
     {"bridge/hair/2", "bridge/dress/2", "bridge/shoes/1", "bridge/gloves/1", "bridge/veil/2",
      "bridge/jewelry/2"}},
    {"bride3",
     Person::Bride,
     {"bridge/hair/3", "bridge/dress/3", "bridge/shoes/1", "bridge/veil/4", "bridge/jewelry/4"}},
    {"bride4",
     Person::Bride,
     {"bridge/hair/4", "bridge/dress/4", "bridge/shoes/4", "bridge/gloves/2", "bridge/veil/3",
      "bridge/jewelry/3"}},
    {"bride5",
     Person::Bride,
     {"bridge/hair/5", "bridge/dress/5", "bridge/shoes/6", "bridge/gloves/4", "bridge/veil/5",
      "bridge/jewelry/6"}},
    {"bride6",
     Person::Bride,
     {"bridge/hair/6", "bridge/dress/6", "bridge/shoes/3", "bridge/gloves/3", "bridge/jewelry/5"}},
    {"groom1",
     Person::Groom,
     {"bridegroom/body/1", "bridegroom/hair/1", "bridegroom/suit/1", "bridegroom/shoes/1"}},
    {"groom2",
     Person::Groom,
     {"bridegroom/body/2", "bridegroom/hair/2", "bridegroom/suit/2", "bridegroom/shoes/2"}},
    {"groom3",
     Person::Groom,
     {"bridegroom/body/3", "bridegroom/hair/3", "bridegroom/suit/3", "bridegroom/shoes/3"}},
    {"groom4",
     Person::Groom,
     {"bridegroom/body/4", "bridegroom/hair/5", "bridegroom/suit/4", "bridegroom/shoes/4"}},
    {"groom5",
     Person::Groom,
     {"bridegroom/body/1", "bridegroom/hair/6", "bridegroom/suit/5", "bridegroom/shoes/1"}},
    {"groom6",
     Person::Groom,
     {"bridegroom/body/2", "bridegroom/hair/7", "bridegroom/suit/6", "bridegroom/shoes/3"}},
    {"groom0", Person::Groom, {"bridegroom/body/1"}},
    {"girl1", Person::Girl, {"flowergirl/dress/1", "flowergirl/shoes/1", "flowergirl/stockings/1"}},
    {"girl2", Person::Girl, {"flowergirl/dress/2", "flowergirl/shoes/2"}},
    {"girl3", Person::Girl, {"flowergirl/dress/3", "flowergirl/shoes/3", "flowergirl/glasses/1"}},
    {"girl4", Person::Girl, {"flowergirl/dress/4", "flowergirl/shoes/4"}},
    {"girl5", Person::Girl, {"flowergirl/dress/5", "flowergirl/shoes/5"}},
};

// Starts from the bare person and adds the parts of the wardrobe items that the outfit names, in
// the wardrobe's order and not the outfit's. A name that matches no item adds nothing and raises
// no error.
Model Dressed(const Outfit& outfit) {
    Model model = Naked(outfit.person);
    for (const Item& item : Wardrobe()) {
        for (const std::string& wanted : outfit.items) {
            if (wanted != item.scene + "/" + item.category + "/" + std::to_string(item.number))
                continue;
            for (Part& part : item.make().parts) model.parts.push_back(std::move(part));
        }
    }
    return model;
}

const Stance& StanceOf(Person person) {
    return person == Person::Bride   ? stances::Lady
           : person == Person::Groom ? stances::Gentleman
                                     : stances::Child;
}

// Looks at the middle from slightly above: yaw 0 is from the front along z, 1.57 from the x side,
// 3.14 from behind. The distance grows with the height, so near and wide shots keep the same
// perspective; for height 2 the camera is 10 away and 1.2 up.
Camera View(const glm::vec3& middle, float yaw, float height) {
    return Camera(middle + glm::vec3(std::sin(yaw), 0.12f, std::cos(yaw)) * 5.0f * height, middle,
                  height);
}

// Somebody standing, and the head, from four sides.
void Turntable(const Outfit& outfit, const std::filesystem::path& target) {
    const Model person = Dressed(outfit);
    const float head = person.figure->Measures().head;
    const Pose pose = World(Bend(*person.figure, StanceOf(outfit.person)));
    Picture sheet(2200, 1500, Paper);
    const float yaws[] = {0, 0.75f, 1.57f, 3.14f};
    // Whole figures fill the upper 950 pixels and heads the lower 550. The first framing grows
    // with the person, the second is a fixed 0.56.
    for (int i = 0; i < 4; ++i) {
        const std::vector<Camera::Subject> all = {{&person, pose}};
        sheet.Place(View({0, head * 0.57f, 0}, yaws[i], head * 1.24f).Take(all, 550, 950), i * 550,
                    0);
        sheet.Place(View({0, head, 0}, yaws[i], 0.56f).Take(all, 550, 550), i * 550, 950);
    }
    sheet.Write(target);
}

// Head and shoulders, large.
void Closeup(const Outfit& outfit, const std::filesystem::path& target) {
    const Model person = Dressed(outfit);
    const Build& b = person.figure->Measures();
    const Pose pose = World(Bend(*person.figure, StanceOf(outfit.person)));
    Picture sheet(2000, 2000, Paper);
    // The framing follows the head's radius, so heads of different size fill their squares alike;
    // the third view starts the second row.
    const float yaws[] = {0, 0.7f, 1.57f, 3.14f};
    for (int i = 0; i < 4; ++i)
        sheet.Place(View({0, b.head - 0.5f * b.headRadius, 0}, yaws[i], 3.4f * b.headRadius)
                        .Take({{&person, pose}}, 1000, 1000),
                    i % 2 * 1000, i / 2 * 1000);
    sheet.Write(target);
}

// All shapes that the bride's face can have, a kind in each row, and both ways to look at her.
void Shapes(const std::filesystem::path& target) {
    constexpr int Size = 330;
    const Figure& figure = Figure::Of(Person::Bride);
    Model person = Naked(figure, {}, {}, true);
    person.parts.push_back({"Hair", {{Hair(figure, BrideHair(2)), HairMaterial(Hex(0xB8743F))}}});
    const float head = figure.Measures().head;
    Picture sheet(6 * Size, 5 * Size, Paper);
    int place = 0;
    // Shots fill the grid in the order of the calls, six to a row: place 13 goes to column 1, row
    // 2, counted from 0. Four kinds of six and the six looks at the end make up the 30 squares.
    const auto show = [&](const std::string& shape, float yaw, const Stance& stance) {
        sheet.Place(
            View({0, head - 0.02f, 0}, yaw, 0.43f)
                .Take({{&person, World(Bend(figure, stance)), glm::mat4(1), {{shape, 1.0f}}}}, Size,
                      Size),
            place % 6 * Size, place / 6 * Size);
        ++place;
    };
    for (const char* kind : {"face_", "eye_", "nose_", "mouth_"})
        for (int i = 0; i < 6; ++i) show(kind + std::to_string(i), 0, stances::Seated);
    // Copies, so that the shut eyes and the laugh stay out of the shared Seated.
    Stance shut = stances::Seated, laugh = stances::Seated;
    shut.blink = 1;
    stances::Laugh(laugh);
    for (const float yaw : {0.0f, 0.7f}) show("", yaw, shut);
    for (const float yaw : {0.0f, 0.7f}) show("", yaw, laugh);
    for (const float yaw : {1.2f, 1.57f}) show("", yaw, stances::Seated);
    sheet.Write(target);
}

// A hand from open to shut, seen from its back, from the thumb and from the palm.
void Hands(Person person, const std::filesystem::path& target) {
    const Figure& figure = Figure::Of(person);
    const Model body{
        &figure, {{"Body", {{BodySkin(figure), Skin("Body", palette::Skins[0])}}}}, {}};
    Picture sheet(1600, 1200, Paper);
    for (int i = 0; i < 4; ++i) {
        Stance stance;
        stance.left = {0.5f, -0.8f, 0.1f};
        stance.leftFist = 27.0f * static_cast<float>(i);
        const Pose pose = World(Bend(figure, stance));
        const glm::mat4& hand = pose[static_cast<int>(Bone::HandL)];
        const glm::vec3 middle(hand * glm::vec4(0, -0.3f * figure.Measures().hand, 0, 1));
        // The last column of a bone's matrix is where the bone sits. Both points come from the
        // pose, so the camera follows the hand as it shuts.
        const glm::vec3 middle2(pose[static_cast<int>(Bone::FingersL)][3]);
        for (int k = 0; k < 3; ++k) {
            const float yaw = 1.57f * static_cast<float>(1 - k);
            const glm::vec3 way(std::sin(yaw), 0.3f, std::cos(yaw));
            sheet.Place(Camera(middle2 + way * 2.0f, glm::mix(middle, middle2, 0.7f),
                               2.6f * figure.Measures().hand)
                            .Take({{&body, pose}}, 400, 400),
                        i * 400, k * 400);
        }
    }
    sheet.Write(target);
}

// The first outfit in the table stands for the person; a person without one ends in an exception.
const Outfit& OutfitOf(Person person) {
    for (const Outfit& outfit : Outfits)
        if (outfit.person == person) return outfit;
    throw std::runtime_error("nobody to show");
}

// Six moments of a clip, from the front and from the side; with the partner when both act in it.
void Motion(const ClipSet& set, const Clip& clip, const std::filesystem::path& target) {
    // The lists people and frames run side by side, the clip's own person first. Subjects point
    // into people, so they are gathered only after the partner has been added: growing the vector
    // may move its models.
    std::vector<Model> people = {Dressed(OutfitOf(set.person))};
    std::vector<std::vector<Locals>> frames = {Bake(*people[0].figure, clip)};
    // A set with "bride" in its name looks for the same name with "groom" instead. Other sets keep
    // their name and find a partner only in a set of equal name for somebody else. Without a
    // partner the person acts alone.
    std::string partner = set.name;
    if (const std::size_t at = partner.find("bride"); at != std::string::npos)
        partner.replace(at, 5, "groom");
    for (const ClipSet& other : ClipSets()) {
        if (other.name != partner || other.person == set.person) continue;
        for (const Clip& same : other.clips) {
            if (same.name != clip.name) continue;
            people.push_back(Dressed(OutfitOf(other.person)));
            frames.push_back(Bake(*people[1].figure, same));
        }
    }
    // Clips for the face are looked at closely.
    const bool face = clip.name.starts_with("face") || clip.name.starts_with("salon");
    const float tall = people[0].figure->Measures().head * (face ? 0.42f : 1.35f);
    Picture sheet(6 * 380, 2 * 560, Paper);
    for (int i = 0; i < 6; ++i) {
        std::vector<Camera::Subject> subjects;
        glm::vec3 middle(0);
        for (std::size_t k = 0; k < people.size(); ++k) {
            // Spreads six moments from the first frame to the last: of 31 frames, 0, 6, 12, 18, 24
            // and 30. Each clip is divided by its own length, so partners are shown at the same
            // share. A clip needs at least one frame, as the size is unsigned and 0 - 1 would
            // wrap.
            const std::size_t frame = static_cast<std::size_t>(i) * (frames[k].size() - 1) / 5;
            subjects.push_back({&people[k], World(frames[k][frame])});
            middle += frames[k][frame][0].place / static_cast<float>(people.size());
        }
        // Sideways the camera follows the average place of the people, but its height is fixed, so
        // a jump shows as movement in the picture.
        middle.y = face ? people[0].figure->Measures().head - 0.08f : tall * 0.45f;
        for (int row = 0; row < 2; ++row)
            sheet.Place(View(middle, row ? 1.3f : 0.2f, tall * 1.05f).Take(subjects, 380, 560),
                        i * 380, row * 560);
    }
    sheet.Write(target);
}

}  // namespace

void AddSheets(Recipes& recipes) {
    // Being set is enough, whatever the value.
    if (!std::getenv("SHEETS")) return;
    for (const Outfit& outfit : Outfits)
        recipes.push_back(
            {std::string("Sheets/people/") + outfit.name + ".png", "",
             [&outfit](const std::filesystem::path& target) { Turntable(outfit, target); }});
    for (const Outfit& outfit : Outfits)
        recipes.push_back(
            {std::string("Sheets/faces/") + outfit.name + ".png", "",
             [&outfit](const std::filesystem::path& target) { Closeup(outfit, target); }});
    recipes.push_back({"Sheets/faces/shapes.png", "", Shapes});
    // The person is captured by value, because this list is gone by the time a recipe runs.
    for (const auto& [name, person] :
         {std::pair("bride", Person::Bride), {"groom", Person::Groom}, {"girl", Person::Girl}})
        recipes.push_back(
            {std::string("Sheets/hands/") + name + ".png", "",
             [person = person](const std::filesystem::path& target) { Hands(person, target); }});
    // These recipes hold references to set and clip, so what ClipSets returns must stay in place
    // until they have run.
    for (const ClipSet& set : ClipSets())
        for (const Clip& clip : set.clips)
            recipes.push_back(
                {"Sheets/clips/" + set.name + "/" + clip.name + ".png", "",
                 [&](const std::filesystem::path& target) { Motion(set, clip, target); }});
}

}  // namespace models
