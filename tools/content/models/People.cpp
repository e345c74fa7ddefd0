#include "People.h"

#include "../Recipe.h"
#include "Acting.h"
#include "Body.h"
#include "Hair.h"
#include "Wardrobe.h"

namespace models {
namespace {

// The skeleton with its places to hold and hang things.
Model Skeleton(Person person) {
    const Figure& figure = Figure::Of(person);
    const Build& b = figure.Measures();
    const glm::vec3 grip = glm::vec3(0.25f, -0.4f, 0.1f) * b.hand;
    // Its x points up along the arm, and the hand is 0.887 below.
    const float arm = b.upperArm + b.forearm + 0.3f * b.hand;
    const glm::quat alongArm = glm::angleAxis(glm::radians(-138.0f), glm::vec3(0, 0, 1));
    Model model{&figure, {}, {}, true};
    model.anchors = {
        {"Point Center", Bone::Spine},
        {"Point Glass", Bone::Head, {0, 0.9f * b.headRadius, b.headRadius}},
        {"Point Wing", Bone::Chest, {0, 0.05f, -b.chestZ}},
        {"Point Bag", Bone::HandL, grip},
        {"Point Walk Wan", Bone::ArmR, {}, alongArm, arm / 0.887f},
        {"Point Walk Ti", Bone::HandR},
        {"Point Hand", Bone::HandL, grip},
        {"Point Right Hand", Bone::HandR, {-grip.x, grip.y, grip.z}},
        {"Point Ring", Bone::FingersL},
    };
    return model;
}

Model BrideBody() {
    Model model = Naked(Figure::Of(Person::Bride), {}, {}, true);
    // The game sets her skin to one of six greyish tones, of which this is the one she has at
    // first. The lightest is a plain grey, so that the rose of light skin has to lie below them
    // all.
    constexpr Colour Tone = Colour::Hex(0xA39289);
    constexpr Colour Rose = Colour::Hex(0xFFEDE2);
    for (Part& part : model.parts) {
        Material& material = part.pieces.front().material;
        if (part.name != "Body" && part.name != "Head") continue;
        material.tint = Rose;
        material.shade = Tone.Mix(palette::SkinShadow, 0.28f);
        material.colour = Tone;
        material.shader = part.name == "Head" ? "CUSTOM/Surface/Rim Wrapped Light Detail (3 Layer)"
                                              : "CUSTOM/Surface/Rim Wrapped Light";
    }
    const float head = model.figure->Measures().head;
    // Cameras that look at her from in front.
    const glm::quat back(0, 0, 1, 0);
    model.anchors = {{"Snapshot Dress", Bone::Root, {0, 1.05f, 2.4f}, back},
                     {"Snapshot Head", Bone::Root, {0, head, 0.95f}, back},
                     {"Snapshot Character", Bone::Root, {0, 0.9f, 3.2f}, back}};
    return model;
}

Model Girl() {
    Model model = Naked(Person::Girl);
    Model skeleton = Skeleton(Person::Girl);
    model.anchors = std::move(skeleton.anchors);
    model.skeleton = true;
    return model;
}

const Looks GirlLooks = {.skin = palette::Skins[0],
                         .iris = Hex(0x8C6BD0),
                         .brow = Hex(0xB07A3C),
                         .lashes = 0.75f,
                         .freckles = true};

}  // namespace

Model Naked(const Figure& figure, const Looks& looks, const Face& face, bool shapes) {
    Model model{&figure, HeadParts(figure, looks, face, shapes), {}};
    Material skin = Skin("Body", looks.skin);
    skin.underneath = true;
    model.parts.insert(
        model.parts.begin(),
        {"Body", {{BodySkin(figure, &figure == &Figure::Of(Person::Groom) ? 1300 : 2000), skin}}});
    return model;
}

Model Naked(Person person) {
    const Figure& figure = Figure::Of(person);
    switch (person) {
        case Person::Bride:
            return Naked(figure, {}, {});
        case Person::Groom:  // his body is one of the things to choose
            return {&figure, {}, {}};
        case Person::Girl: {
            Model girl = Naked(figure, GirlLooks, {.length = 0.94f, .cheeks = 0.25f});
            girl.parts.push_back(
                {"Hair", {{Hair(figure, GirlHair()), HairMaterial(Hex(0xE8B04F))}}});
            return girl;
        }
    }
    return {};
}

void AddPeople(Recipes& recipes) {
    const auto add = [&](const char* name, Model (*make)()) {
        recipes.push_back({std::string("Models/Character/") + name + ".glb", "",
                           [make](const std::filesystem::path& target) { Write(make(), target); }});
    };
    add("bride", [] { return Skeleton(Person::Bride); });
    add("bride_body", BrideBody);
    add("groom", [] { return Skeleton(Person::Groom); });
    add("flowergirl", Girl);
    for (const ClipSet& set : ClipSets())
        recipes.push_back({"Animations/Character/" + set.name + ".glb", "",
                           [&set](const std::filesystem::path& target) {
                               Write(Figure::Of(set.person), set.clips, target);
                           }});
}

}  // namespace models
