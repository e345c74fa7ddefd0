/*
 * Builds the models of the officiant and the wedding guests and registers a recipe for each. The
 * officiant is sewn here and written whole. A guest is put together from numbered wardrobe items,
 * coloured, and posed as in the guests' clips; Strip then drops the triangles that stay hidden in
 * those poses, and Split sorts the rest by how they move. That order matters, because Strip needs
 * vertices that are still in the rest pose and carry their weights.
 */
#include <fmt/format.h>

#include <algorithm>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

#include "../Recipe.h"
#include "Acting.h"
#include "Camera.h"
#include "Hair.h"
#include "People.h"
#include "Tailor.h"
#include "Wardrobe.h"

namespace models {
namespace {

Model Officiant() {
    const Figure& figure = Figure::Of(Person::Groom);
    Model model = Naked(figure,
                        {.skin = palette::Skins[1],
                         .iris = Hex(0x6A86B8),
                         .brow = Hex(0xDAD3DE),
                         .lips = Hex(0xC9705F),
                         .blush = 1,
                         .lashes = 0.2f,
                         .browSize = 2},
                        {.jaw = 1.2f,
                         .cheeks = 0.7f,
                         .nose = 1.8f,
                         .noseWidth = 1.3f,
                         .eyeWidth = 0.85f,
                         .eyeHeight = 0.72f});
    const Tailor tailor(figure);
    const SkirtCut robe{.silhouette = silhouettes::Line};
    Mesh cloth = tailor.Bodice(necklines::High, 0.012f, tailor.Waist() - 0.004f);
    cloth.Add(tailor.Skirt(robe, 0.012f));
    cloth.Add(tailor.Sleeves(Sleeve::Bell, 0.012f));
    Mesh trim = tailor.Collar(0.03f, 0.005f, 6);
    trim.Add(tailor.Edging(necklines::Jacket, 0.017f, 0.05f, 0.6f));
    trim.Add(tailor.Sash(tailor.Waist(), 0.018f, 0.02f));
    model.parts.push_back({"Robe",
                           {{std::move(cloth), Cloth("Cloth", Hex(0x8E7CC8), Weave::Plain, true)},
                            {std::move(trim), Cloth("Trim", palette::Sun)}}});
    model.parts.push_back({"Hair", {{Hair(figure, GroomHair(5)), HairMaterial(Hex(0xD9D3E0))}}});
    model.skeleton = true;
    return model;
}

// Items are written as scene/category/number, just as MakeGuest spells them for its comparison. A
// name that matches nothing in the wardrobe adds nothing and raises no error.
struct Guest {
    Person person;
    std::vector<std::string> items;
    Colour cloth, hair;
};

const Guest Guests[] = {
    {Person::Bride,
     {"bridge/dress/4", "bridge/hair/2", "bridge/shoes/1"},
     Hex(0x8FCDF2),
     Hex(0x7A4A2E)},
    {Person::Groom,
     {"bridegroom/body/1", "bridegroom/suit/6", "bridegroom/hair/7", "bridegroom/shoes/1"},
     Hex(0xC9E8CF),
     Hex(0xD9A24A)},
    {Person::Bride,
     {"bridge/dress/10", "bridge/hair/4", "bridge/shoes/2"},
     Hex(0xFFD9A8),
     Hex(0x3E2622)},
    {Person::Groom,
     {"bridegroom/body/3", "bridegroom/suit/3", "bridegroom/hair/3", "bridegroom/shoes/3"},
     Hex(0xFFB38A),
     Hex(0x3E2622)},
    {Person::Girl, {"flowergirl/dress/2", "flowergirl/shoes/2"}, Hex(0xFFE9B8), Hex(0xB8743F)},
    {Person::Groom,
     {"bridegroom/body/4", "bridegroom/suit/5", "bridegroom/hair/2", "bridegroom/shoes/2"},
     Hex(0xC7A8F0),
     Hex(0x2E1C1C)},
};

// Leaves out what nobody ever sees, such as a body below its clothes: guests come in numbers.
void Strip(Model& model, const std::vector<Pose>& poses) {
    constexpr int Wide = 420, High = 560, Turns = 14;
    // The mesh belongs to the model, so no part or piece may be added or removed while these are
    // in use.
    struct Corners {
        std::vector<char> seen;  // by triangle
        Mesh* mesh;
    };
    std::vector<Corners> all;
    // Faces stay whole: there is skin behind eyes that blink and lashes that one sees through.
    constexpr std::string_view Faces[] = {"Head", "Eye", "Eyelash", "EyeBlow", "Mouth"};
    // Since faces are not drawn either, they hide nothing: hair behind a head counts as seen and
    // is kept.
    for (Part& part : model.parts)
        if (std::find(std::begin(Faces), std::end(Faces), part.name) == std::end(Faces))
            for (Piece& piece : part.pieces)
                all.push_back({std::vector<char>(piece.mesh.triangles.size() / 3), &piece.mesh});
    // The height that the picture covers, in proportion to the figure: a head at 1.6 gives 2.1,
    // one at 1.2 gives 1.575.
    const float tall = 2.1f * model.figure->Measures().head / 1.6f;
    for (const Pose& pose : poses) {
        std::vector<std::vector<glm::vec3>> places;
        for (const Corners& one : all) {
            places.emplace_back();
            for (const Vertex& vertex : one.mesh->vertices)
                places.back().push_back(Moved(*model.figure, pose, vertex));
        }
        // Two rounds of fourteen views, about 26 degrees apart: the first almost level, the second
        // from about 29 degrees above. Nothing is looked at from below, so what shows only from
        // there is dropped.
        for (int view = 0; view < 2 * Turns; ++view) {
            const float yaw = glm::two_pi<float>() * static_cast<float>(view) / Turns;
            const glm::vec3 way(std::sin(yaw), view < Turns ? 0.05f : 0.55f, std::cos(yaw));
            const glm::mat4 look =
                glm::lookAt(glm::normalize(way), glm::vec3(0), glm::vec3(0, 1, 0));
            // After lookAt, the viewer looks along -z, so a larger z is nearer. Each pixel starts
            // far behind everything and without an owner, which the -1 marks.
            std::vector<float> nearest(Wide * High, -1e9f);
            std::vector<std::pair<int, int>> owner(Wide * High, {-1, 0});
            for (int mesh = 0; mesh < static_cast<int>(all.size()); ++mesh) {
                const auto& triangles = all[mesh].mesh->triangles;
                for (std::size_t t = 0; t + 2 < triangles.size(); t += 3) {
                    glm::vec3 c[3];
                    for (int k = 0; k < 3; ++k) {
                        const glm::vec3 seen(look * glm::vec4(places[mesh][triangles[t + k]] -
                                                                  glm::vec3(0, tall * 0.47f, 0),
                                                              1));
                        // Without perspective, and with one scale for both axes: if tall is 2.1, a
                        // point 0.525 to the right lands at 0.25 * 560 + 210 = 350. The rows count
                        // upwards, which does not matter as the picture is never shown.
                        c[k] = {(seen.x / tall * High / Wide + 0.5f) * Wide,
                                (seen.y / tall + 0.5f) * High, seen.z};
                    }
                    const float area = (c[1].x - c[0].x) * (c[2].y - c[0].y) -
                                       (c[1].y - c[0].y) * (c[2].x - c[0].x);
                    // A triangle seen edge-on covers no pixel and would cause a division by almost
                    // zero below. The sign is not tested, so back faces hide things and count as
                    // seen too.
                    if (std::abs(area) < 1e-6f) continue;
                    const glm::vec3 low = glm::min(c[0], glm::min(c[1], c[2])),
                                    high = glm::max(c[0], glm::max(c[1], c[2]));
                    for (int y = std::max(0, static_cast<int>(low.y));
                         y <= std::min(High - 1, static_cast<int>(high.y) + 1); ++y)
                        for (int x = std::max(0, static_cast<int>(low.x));
                             x <= std::min(Wide - 1, static_cast<int>(high.x) + 1); ++x) {
                            const auto px = static_cast<float>(x), py = static_cast<float>(y);
                            const float u =
                                ((c[1].x - px) * (c[2].y - py) - (c[1].y - py) * (c[2].x - px)) /
                                area;
                            const float v =
                                ((c[2].x - px) * (c[0].y - py) - (c[2].y - py) * (c[0].x - px)) /
                                area;
                            // u, v and 1 - u - v are the weights of the three corners, and a point
                            // inside has none below zero. Dividing by the signed area makes this
                            // hold for either winding.
                            if (u < 0 || v < 0 || u + v > 1) continue;
                            const float z = u * c[0].z + v * c[1].z + (1 - u - v) * c[2].z;
                            if (z <= nearest[y * Wide + x]) continue;
                            nearest[y * Wide + x] = z;
                            owner[y * Wide + x] = {mesh, static_cast<int>(t / 3)};
                        }
                }
            }
            // Marked only once the view is complete, as a later triangle can still take a pixel
            // from an earlier one.
            for (const auto& [mesh, triangle] : owner)
                if (mesh >= 0) all[mesh].seen[triangle] = 1;
        }
    }
    for (Corners& one : all) {
        // With whatever touches what was seen, since no picture is fine enough for all.
        std::vector<char> used(one.mesh->vertices.size());
        for (std::size_t i = 0; i < one.mesh->triangles.size(); ++i)
            if (one.seen[i / 3]) used[one.mesh->triangles[i]] = 1;
        Mesh kept;
        // The new index of each old vertex, or -1 until it is first needed, so that triangles go
        // on sharing their corners.
        std::vector<int> places(used.size(), -1);
        for (std::size_t i = 0; i + 2 < one.mesh->triangles.size(); i += 3) {
            const std::uint32_t* t = &one.mesh->triangles[i];
            if (!used[t[0]] && !used[t[1]] && !used[t[2]]) continue;
            for (int k = 0; k < 3; ++k) {
                if (places[t[k]] < 0) {
                    places[t[k]] = static_cast<int>(kept.vertices.size());
                    kept.vertices.push_back(one.mesh->vertices[t[k]]);
                }
                kept.triangles.push_back(static_cast<std::uint32_t>(places[t[k]]));
            }
        }
        *one.mesh = std::move(kept);
    }
    // Pieces go first, because a part counts as empty only when its last piece is gone.
    for (Part& part : model.parts)
        std::erase_if(part.pieces, [](const Piece& piece) { return piece.mesh.triangles.empty(); });
    std::erase_if(model.parts, [](const Part& part) { return part.pieces.empty(); });
}

// Which part of somebody a vertex moves with: only what is between head and hips has to bend.
enum class Place { Still, Bends, Head };

Place PlaceOf(const Vertex& vertex) {
    float head = 0, low = 0;
    for (const auto& share : vertex.weights) {
        // These ranges rest on the order of Bone: a bone inserted between their ends is counted
        // too. The shares of a vertex should add up to 1; 0.98 on the head makes it Head, while
        // 0.6 there and 0.4 on a bone in neither group makes it Bends.
        if (share.bone == Bone::Head || (share.bone >= Bone::HairL && share.bone <= Bone::Veil) ||
            share.bone == Bone::MouthL || share.bone == Bone::MouthR)
            head += share.amount;
        if (share.bone <= Bone::Pelvis || share.bone >= Bone::ThighL) low += share.amount;
    }
    return head > 0.97f ? Place::Head : low > 0.97f ? Place::Still : Place::Bends;
}

// Takes a model apart into what bends, what hangs on the head and what stands still in a pose.
void Split(Model& model, const Pose& pose) {
    std::vector<Part> parts;
    for (const Part& part : model.parts) {
        for (const Place place : {Place::Bends, Place::Head, Place::Still}) {
            Part own{part.name, {}};
            if (place == Place::Head) own.on = Bone::Head;
            own.still = place == Place::Still;
            own.care = part.care;
            for (const Piece& piece : part.pieces) {
                Mesh mesh;
                std::vector<int> places(piece.mesh.vertices.size(), -1);
                for (std::size_t i = 0; i + 2 < piece.mesh.triangles.size(); i += 3) {
                    const std::uint32_t* t = &piece.mesh.triangles[i];
                    const Place first = PlaceOf(piece.mesh.vertices[t[0]]);
                    // A triangle whose corners disagree has to stretch, so it goes with what
                    // bends. Corners on the border are copied to both sides, which keeps the
                    // surface closed.
                    const bool together = first == PlaceOf(piece.mesh.vertices[t[1]]) &&
                                          first == PlaceOf(piece.mesh.vertices[t[2]]);
                    if ((together ? first : Place::Bends) != place) continue;
                    for (int k = 0; k < 3; ++k) {
                        if (places[t[k]] < 0) {
                            places[t[k]] = static_cast<int>(mesh.vertices.size());
                            Vertex vertex = piece.mesh.vertices[t[k]];
                            // A part that hangs on a bone is placed from that bone's joint, not
                            // from the model's origin.
                            if (place == Place::Head)
                                vertex.position -= model.figure->Joint(Bone::Head);
                            // The pose is worked into the position here, since a still part no
                            // longer follows any bone. It fits only as long as hips and legs keep
                            // to this pose.
                            if (place == Place::Still)
                                vertex.position = Moved(*model.figure, pose, vertex);
                            mesh.vertices.push_back(vertex);
                        }
                        mesh.triangles.push_back(static_cast<std::uint32_t>(places[t[k]]));
                    }
                }
                if (!mesh.triangles.empty())
                    own.pieces.push_back({std::move(mesh), piece.material});
            }
            if (!own.pieces.empty()) parts.push_back(std::move(own));
        }
    }
    model.parts = std::move(parts);
}

Model MakeGuest(const Guest& guest) {
    Model model = Naked(guest.person);
    for (const Item& item : Wardrobe())
        for (const std::string& wanted : guest.items)
            if (wanted == fmt::format("{}/{}/{}", item.scene, item.category, item.number))
                for (Part& part : item.make().parts) model.parts.push_back(std::move(part));
    // Goes by the bare names, so it has to come before the renaming, which turns the "Cloth" of a
    // part called "Tie" into "Tie Cloth".
    Colourise(model, {{"Cloth", guest.cloth}, {"Hair", guest.hair}, {"Vest", guest.cloth}});
    // Each of them has materials of its own.
    for (Part& part : model.parts)
        for (Piece& piece : part.pieces)
            piece.material.name = part.name + " " + piece.material.name;
    std::vector<Pose> poses;
    for (const ClipSet& set : ClipSets())
        if (set.person == guest.person && set.name.starts_with("wedding_guest"))
            for (const Clip& clip : set.clips)
                for (const float time : {0.0f, 0.12f, 4.0f})
                    poses.push_back(
                        World(Bend(*model.figure, clip.At(std::min(time, clip.Length())))));
    Strip(model, poses);
    // The first pose, a clip at time 0, is the one in which still parts freeze. There must be at
    // least one clip set for this person whose name begins with wedding_guest.
    Split(model, poses.front());
    model.skeleton = true;
    return model;
}

}  // namespace

void AddGuests(Recipes& recipes) {
    recipes.push_back({"Models/Character/officiant.glb", "",
                       [](const auto& target) { Write(Officiant(), target); }});
    int number = 0;
    // The file number follows the table, from guest_001 on. The recipe keeps a reference to the
    // row and builds the model only when it runs, which works because the table lasts as long as
    // the program.
    for (const Guest& guest : Guests)
        recipes.push_back({fmt::format("Models/Character/guest_{:03}.glb", ++number), "",
                           [&guest](const auto& target) { Write(MakeGuest(guest), target); }});
}

}  // namespace models
