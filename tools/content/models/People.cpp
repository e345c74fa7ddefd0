#include "People.h"

#include "Acting.h"
#include "Body.h"
#include "Head.h"

namespace models {

Model Skeleton(Person person) {
    const Figure& figure = Figure::Of(person);
    const Build& b = figure.Measures();
    const float hand = b.hand;
    const glm::vec3 grip = glm::vec3(0.1f, -0.35f, 0.25f) * hand;
    Model model{&figure, {}, {}, true};
    model.points = {
        {"Point Center", Bone::Spine},
        {"Point Glass", Bone::Head, {0, 0.9f * b.headRadius, b.headRadius}},
        {"Point Wing", Bone::Chest, {0, 0.05f, -b.chestZ}},
        {"Point Bag", Bone::HandL, {grip.x, grip.y, grip.z}},
        {"Point Walk Wan", Bone::ForearmR},
        {"Point Walk Ti", Bone::HandR},
        {"Point Right Hand", Bone::HandR, {-grip.x, grip.y, grip.z}},
        {"Point Ring", Bone::FingersL},
    };
    return model;
}

Model BrideBody() {
    const Figure& figure = Figure::Of(Person::Bride);
    const float head = figure.Measures().head;
    Model model{&figure, HeadParts(figure, {}, {}, true), {}};
    model.parts.insert(model.parts.begin(),
                       {"Body", {{BodySkin(figure), Skin("Body", palette::Skins[0])}}});
    // They look at the body from in front.
    const glm::quat back(0, 0, 1, 0);
    model.points = {{"Snapshot Dress", Bone::Root, {0, 1.05f, 2.4f}, back},
                    {"Snapshot Head", Bone::Root, {0, head, 0.95f}, back},
                    {"Snapshot Character", Bone::Root, {0, 0.9f, 3.2f}, back}};
    return model;
}

void AddPeople(Recipes& recipes) {
    const auto add = [&](const char* name, Model (*make)()) {
        recipes.push_back({std::string("Models/Character/") + name + ".glb", "",
                           [make](const std::filesystem::path& target) { Write(make(), target); }});
    };
    add("bride", [] { return Skeleton(Person::Bride); });
    add("bride_body", BrideBody);
    for (const ClipSet& set : ClipSets())
        recipes.push_back({"Animations/Character/" + set.name + ".glb", "",
                           [&set](const std::filesystem::path& target) {
                               Write(Figure::Of(set.person), set.clips, target);
                           }});
}

}  // namespace models
