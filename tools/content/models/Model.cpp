/*
 * Turns a model in memory into a binary glTF file, and works out the colours that shade, dimming
 * and dye give. Write builds a Writer, whose constructor does the whole conversion: bones first,
 * then anchors, then parts, since later nodes name their bone by its number. Each part becomes one
 * mesh with a primitive for each piece. Skins, materials and pictures are added on the way, and
 * maps let later pieces share what is already in the file. The caller's additions come after that,
 * and saving is last.
 */
#include "Model.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

#include "Coarse.h"
#include "Gltf.h"

namespace models {

Colour Material::Shade() const {
    if (shade.a > 0) return shade;
    // Lilac shadows: red and green lose more than blue. White loses less, or it would look dyed.
    const float white = glm::smoothstep(0.8f, 1.0f, std::min({colour.r, colour.g, colour.b}));
    // Pure white has white = 1, so the factors are 0.89, 0.80 and 0.91, and its shade comes out as
    // (0.89, 0.80, 0.94).
    return {colour.r * (0.83f + 0.06f * white), colour.g * (0.71f + 0.09f * white),
            std::min(colour.b * (0.88f + 0.03f * white) + 0.03f, 1.0f), colour.a};
}

glm::vec3 Dimmed(float dim) {
    // The mix doesn't clamp, so dim has to stay within 0 to 1 or the light leaves the range
    // between the two colours.
    return glm::mix(glm::vec3(1), glm::vec3(0.87f, 0.73f, 0.79f), dim);
}

glm::vec3 Dyed(const glm::vec3& colour, const Colour& dye) {
    const float light = glm::dot(colour, glm::vec3(0.3f, 0.59f, 0.11f));
    const glm::vec3 hue(Rgba(dye));
    // Both branches give the pure hue at a light of 0.5, so there is no step between them. Below,
    // the hue darkens to black; above, it pales and is fully white from about 0.78, where light *
    // 3.6 - 1.8 reaches 1.
    const glm::vec3 dyed = light < 0.5f
                               ? hue * light * 2.0f
                               : glm::mix(hue, glm::vec3(1), std::min(light * 3.6f - 1.8f, 1.0f));
    return glm::mix(colour, dyed, dye.a);
}

namespace {

class Writer {
public:
    explicit Writer(const Model& model) : m_Model(model) {
        // Has to come before any other node: anchors, stiff parts and skins use the number of a
        // bone as the index of its node. A model with a skeleton therefore needs a figure too.
        if (model.skeleton) m_File.AddBones(*model.figure);
        for (const Anchor& anchor : model.anchors) AddAnchor(anchor);
        for (const Part& part : model.parts) AddPart(part);
    }

    Gltf& File() { return m_File; }

private:
    void AddAnchor(const Anchor& point) {
        const glm::vec3& p = point.place;
        const glm::quat& q = point.turn;
        Json node = {{"name", point.name}, {"translation", {p.x, p.y, p.z}}};
        // glTF wants w last, while glm's constructor takes it first. A turn or scale that changes
        // nothing is left out.
        if (q.w != 1) node["rotation"] = {q.x, q.y, q.z, q.w};
        if (point.scale != 1) node["scale"] = {point.scale, point.scale, point.scale};
        m_File.AddNode(node, m_Model.skeleton ? static_cast<int>(point.bone) : -1);
    }

    void AddPart(const Part& part) {
        Json mesh = {{"name", part.name}, {"primitives", Json::array()}};
        std::vector<int> joints;
        // Only parts that bend get joints and a skin. For the others the list stays empty, which
        // tells Primitive to leave out the weights.
        const bool bends = m_Model.figure && !part.on && !part.still;
        if (bends) joints = Joints(part);
        for (const Piece& piece : part.pieces)
            mesh["primitives"].push_back(Primitive(piece, joints));
        // The first piece speaks for the whole part, so there must be one, and all pieces need the
        // same morphs in the same order: glTF keeps one list of weights for a mesh, not one for
        // each primitive.
        const std::vector<Morph>& morphs = part.pieces.front().mesh.morphs;
        if (!morphs.empty()) {
            for (const Morph& morph : morphs) mesh["extras"]["targetNames"].push_back(morph.name);
            mesh["weights"] = std::vector<float>(morphs.size(), 0);
        }
        for (const CoarseForm& form : Coarsen(part)) {
            Json lists;
            for (const auto& triangles : form.triangles)
                lists.push_back(m_File.AddIndices(triangles));
            mesh["extras"]["coarseForms"].push_back({{"error", form.error}, {"indices", lists}});
        }
        Json node = {{"name", part.name}, {"mesh", m_File.Add("meshes", mesh)}};
        if (bends) node["skin"] = Skin(joints);
        // A part on a bone needs the model's skeleton in the file, as the bone's number is taken
        // for its node here.
        m_File.AddNode(node, part.on ? static_cast<int>(*part.on) : -1);
    }

    // Only the bones that the part needs.
    static std::vector<int> Joints(const Part& part) {
        std::vector<bool> used(BoneCount);
        for (const Piece& piece : part.pieces)
            for (const Vertex& vertex : piece.mesh.vertices)
                for (const auto& share : vertex.weights) used[static_cast<int>(share.bone)] = true;
        // Collected in rising order, on which the binary search in AddShares relies.
        std::vector<int> joints;
        for (int i = 0; i < BoneCount; ++i)
            if (used[i]) joints.push_back(i);
        return joints;
    }

    int Skin(const std::vector<int>& joints) {
        std::vector<glm::mat4> back;
        std::vector<int> nodes;
        for (int joint : joints) {
            back.emplace_back(1);
            // Moves a point from the model's space into that of the bone at rest, which has no
            // turn of its own. With a joint at height 1, a vertex at 1.2 ends up 0.2 above the
            // bone. The matrices keep the order of the joints, because vertices refer to both by
            // position in that list.
            back.back()[3] = glm::vec4(-m_Model.figure->Joint(static_cast<Bone>(joint)), 1);
            nodes.push_back(m_Model.skeleton ? joint : LooseBone(static_cast<Bone>(joint)));
        }
        return m_File.Add("skins",
                          {{"joints", nodes}, {"inverseBindMatrices", m_File.AddValues(back)}});
    }

    // A bone by itself, in its place at rest.
    int LooseBone(Bone bone) {
        // Parts without a skeleton share these nodes, so each bone is added once however many
        // skins use it.
        const auto known = m_Bones.find(bone);
        if (known != m_Bones.end()) return known->second;
        const glm::vec3 place = m_Model.figure->Joint(bone);
        return m_Bones[bone] = m_File.AddNode(
                   {{"name", BoneName(bone)}, {"translation", {place.x, place.y, place.z}}});
    }

    Json Primitive(const Piece& piece, const std::vector<int>& joints) {
        const std::vector<Vertex>& vertices = piece.mesh.vertices;
        if (vertices.empty()) throw std::runtime_error("nothing made of " + piece.material.name);
        std::vector<glm::vec3> places, normals;
        std::vector<glm::vec2> uvs, details;
        std::vector<std::uint8_t> colours, bones, shares;
        // Clamps before rounding, so a value above 1 becomes 255 instead of running over; 0.5
        // gives 128.
        const auto byte = [](float share) {
            return static_cast<std::uint8_t>(std::lround(glm::clamp(share, 0.0f, 1.0f) * 255));
        };
        const Colour& tint = piece.material.tint;
        // Texture coordinates and colours that would say nothing are left out of the file: details
        // that are all zero, and colours that are all white with full ink.
        bool detailed = false, coloured = tint.r < 1 || tint.g < 1 || tint.b < 1;
        for (const Vertex& vertex : vertices) {
            places.push_back(vertex.position);
            normals.push_back(vertex.normal);
            uvs.push_back(vertex.uv);
            details.push_back(vertex.detail);
            detailed = detailed || vertex.detail != glm::vec2(0);
            coloured = coloured || vertex.ink != 1 || vertex.dim > 0;
            // Red, green and blue carry dimming times tint; the fourth channel carries the ink
            // width, not opacity.
            const glm::vec3 light = Dimmed(vertex.dim) * glm::vec3(Rgba(tint));
            colours.insert(colours.end(),
                           {byte(light.r), byte(light.g), byte(light.b), byte(vertex.ink)});
            if (!joints.empty()) AddShares(vertex.weights, joints, bones, shares);
        }
        Json attributes = {{"POSITION", m_File.AddPlaces(places)},
                           {"NORMAL", m_File.AddDirections(normals)},
                           {"TEXCOORD_0", m_File.AddValues(uvs)}};
        if (detailed) attributes["TEXCOORD_1"] = m_File.AddValues(details);
        if (coloured) attributes["COLOR_0"] = m_File.AddFours(colours, true);
        if (!joints.empty()) {
            // Joints are plain positions in the skin's list, while weights are shares of 255,
            // hence the different flags.
            attributes["JOINTS_0"] = m_File.AddFours(bones, false);
            attributes["WEIGHTS_0"] = m_File.AddFours(shares, true);
        }
        Json primitive = {{"attributes", attributes},
                          {"indices", m_File.AddIndices(piece.mesh.triangles)},
                          {"material", MaterialIndex(piece.material)}};
        for (const Morph& morph : piece.mesh.morphs)
            primitive["targets"].push_back({{"POSITION", m_File.AddPlaces(morph.moves)}});
        return primitive;
    }

    static void AddShares(const Weights& weights, const std::vector<int>& joints,
                          std::vector<std::uint8_t>& bones, std::vector<std::uint8_t>& shares) {
        const std::size_t first = shares.size();
        // Expects weights after Tidy: at most four, the largest first. The bytes must add up to
        // exactly 255. Shares of 0.48, 0.28 and 0.24 round to 122, 71 and 61, which leaves 1, so
        // the first becomes 123. Four quarters would round to 64 each, so the last is cut to 63.
        int left = 255;
        for (const auto& share : weights) {
            const auto joint =
                std::lower_bound(joints.begin(), joints.end(), static_cast<int>(share.bone));
            const int amount = std::min(left, static_cast<int>(std::lround(share.amount * 255)));
            bones.push_back(static_cast<std::uint8_t>(joint - joints.begin()));
            shares.push_back(static_cast<std::uint8_t>(amount));
            left -= amount;
        }
        // Fills up to four entries with zeros, since glTF reads joints and weights in fours.
        bones.resize(first + 4);
        shares.resize(first + 4);
        // What rounding left over goes to the largest share, which comes first.
        shares[first] = static_cast<std::uint8_t>(shares[first] + left);
    }

    int MaterialIndex(const Material& material) {
        // The name alone decides: a second material of the same name gets the first one's entry,
        // whatever else differs in it.
        const auto known = m_Materials.find(material.name);
        if (known != m_Materials.end()) return known->second;
        const glm::vec4 colour = Rgba(material.colour);
        Json surface = {{"baseColorFactor", {colour.r, colour.g, colour.b, colour.a}},
                        {"metallicFactor", 0},
                        {"roughnessFactor", 1}};
        if (material.texture)
            surface["baseColorTexture"] = {{"index", Texture(*material.texture, material)}};
        Json entry = {{"name", material.name}, {"pbrMetallicRoughness", surface}};
        if (material.mode == Material::Mode::Cutout) {
            entry["alphaMode"] = "MASK";
            // Their shader smooths the edge of what is left.
            entry["alphaCutoff"] = 0.2f;
        }
        if (material.mode == Material::Mode::Clear) entry["alphaMode"] = "BLEND";
        if (material.bothSides) entry["doubleSided"] = true;
        Json& extras = entry["extras"];
        extras = {{"shader", material.shader}, {"shade", HexText(material.Shade())}};
        // Edge and blur go together: without a blur neither is written, and the shader keeps its
        // own values for both.
        if (material.shadeBlur > 0) {
            extras["_ShadeEdge"] = material.shadeEdge;
            extras["_ShadeBlur"] = material.shadeBlur;
        }
        if (material.exposure != 1) extras["_Exposure"] = material.exposure;
        if (material.bothSides && material.closed) extras["_BothSides"] = 0.5f;
        if (material.underneath) extras["_Below"] = 3;
        if (material.inside != 1) extras["_Inside"] = material.inside;
        if (material.dye.a > 0) extras["_Discolor"] = Numbers(material.dye);
        return m_Materials[material.name] = m_File.Add("materials", entry);
    }

    // Named like the material, so that others can ask for it.
    int Texture(const Picture& picture, const Material& material) {
        // Found by address, so materials that share a picture share one texture, with the name and
        // clamping of the material that came first.
        const auto known = m_Textures.find(&picture);
        if (known != m_Textures.end()) return known->second;
        const int image = m_File.Add("images", {{"name", material.name},
                                                {"bufferView", m_File.AddBytes(picture.Png())},
                                                {"mimeType", "image/png"}});
        Json texture = {{"source", image}};
        constexpr int Clamp = 33071;
        // glTF repeats textures unless a sampler says otherwise, so only clamped ones need one.
        if (material.clamped)
            texture["sampler"] = m_File.Add("samplers", {{"wrapS", Clamp}, {"wrapT", Clamp}});
        return m_Textures[&picture] = m_File.Add("textures", texture);
    }

    // Only referred to, so the model has to outlive the writer.
    const Model& m_Model;
    Gltf m_File;
    std::map<Bone, int> m_Bones;
    std::map<std::string, int> m_Materials;
    std::map<const Picture*, int> m_Textures;
};

}  // namespace

void Write(const Model& model, const std::filesystem::path& target,
           const std::function<void(Gltf& file)>& more) {
    Writer writer(model);
    // Runs when the model is complete in the file, so what it adds can't shift the bones from
    // their numbers.
    if (more) more(writer.File());
    writer.File().Save(target);
}

}  // namespace models
