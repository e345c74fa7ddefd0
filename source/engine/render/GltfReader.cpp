/*
 * Turns the bytes of a binary glTF file into a Model. ReadGltf first checks the chunks, lets
 * tinygltf parse the description, and then hands the result to a Reader, which fills the model
 * step by step; later steps look up what earlier ones added, so their order matters. Numbers from
 * the file's buffers pass through Visit and Bytes, which check their range before they are read.
 * On the way the geometry, poses and tracks are mirrored along X, and the corners of triangles
 * change order to match. Broken input ends in an exception, by which time the model may be partly
 * filled.
 */
#include "engine/render/GltfReader.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstring>
#include <numeric>
#include <stdexcept>

#include <glm/gtc/matrix_transform.hpp>
#include <glm/gtx/matrix_decompose.hpp>

#include "engine/device/Console.h"
#include "engine/object/JsonFields.h"
#include "engine/render/Model.h"
#include "engine/render/PropertyReader.h"
#include "engine/render/TinyGltf.h"

namespace engine {
namespace {

namespace gltf = tinygltf;

// Bounds the recursion of AddNode. The top nodes count as depth 1, so 200 levels pass and the
// 201st fails.
constexpr int DeepestNode = 200;  // as a template, each takes two levels of its description

// Being noreturn, it lets Number and Index end in a default case without a value to return.
[[noreturn]] void Fail(const std::string& what) {
    throw std::runtime_error(what);
}

// The file's space is right-handed: its X points the other way.
glm::vec3 Mirrored(const glm::vec3& v) {
    return {-v.x, v.y, v.z};
}
// A mirror along X turns rotations about Y and Z the other way round and leaves those about X
// alone. A quarter turn about Y, with w and y both 0.707, becomes one with y at -0.707.
glm::quat Mirrored(const glm::quat& q) {
    return {q.w, q.x, -q.y, -q.z};
}
// The mirror stands on both sides because what goes into the matrix is mirrored as well as what
// comes out. It is its own inverse, so a product of mirrored matrices equals the mirrored product.
// A move by (2, 0, 0) becomes one by (-2, 0, 0), while a plain scale stays as it is.
glm::mat4 Mirrored(const glm::mat4& m) {
    const glm::mat4 mirror = glm::scale(glm::mat4(1), {-1, 1, 1});
    return mirror * m * mirror;
}

// For numbers that the file uses to refer to its own parts. A -1, tinygltf's mark for "not given",
// fails too, so callers test for it first where a part is optional. The result refers into the
// list and holds only until the list grows.
template <class T>
const T& At(const std::vector<T>& list, int index, const char* what) {
    if (index < 0 || static_cast<std::size_t>(index) >= list.size())
        Fail(fmt::format("it names {} {}, which isn't there", what, index));
    return list[static_cast<std::size_t>(index)];
}

// With isShare a whole number is a fraction of its type's largest value: the byte 255 becomes 1,
// and so does the signed byte 127. The signed -128 would give -1.008 and is held at -1. Without
// isShare the lower limit is the type's own smallest value and changes nothing. Unsigned ints
// ignore isShare.
float Number(const unsigned char* from, int type, bool isShare) {
    // The argument only picks the type; its value is overwritten. Copying the bytes is needed
    // because a number in the file may lie at an address that its type's alignment doesn't allow.
    const auto read = [from](auto value) {
        std::memcpy(&value, from, sizeof(value));
        return value;
    };
    switch (type) {
        case TINYGLTF_COMPONENT_TYPE_FLOAT:
            return read(float());
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
            return *from / (isShare ? 255.0f : 1.0f);
        case TINYGLTF_COMPONENT_TYPE_BYTE:
            return std::max(read(std::int8_t()) / (isShare ? 127.0f : 1.0f),
                            isShare ? -1.0f : -128.0f);
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
            return read(std::uint16_t()) / (isShare ? 65535.0f : 1.0f);
        case TINYGLTF_COMPONENT_TYPE_SHORT:
            return std::max(read(std::int16_t()) / (isShare ? 32767.0f : 1.0f),
                            isShare ? -1.0f : -32768.0f);
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT:
            return static_cast<float>(read(std::uint32_t()));
        default:
            Fail("it holds numbers of an unknown kind");
    }
}

// Kept apart from Number since a float holds whole numbers exactly only up to 16777216, and larger
// vertex numbers would be rounded to a neighbour. Signed and floating types are refused.
std::uint32_t Index(const unsigned char* from, int type) {
    std::uint32_t wide = 0;
    std::uint16_t narrow = 0;
    switch (type) {
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE:
            return *from;
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT:
            std::memcpy(&narrow, from, sizeof(narrow));
            return narrow;
        case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT:
            std::memcpy(&wide, from, sizeof(wide));
            return wide;
        default:
            Fail("its triangles are counted in numbers of an unknown kind");
    }
}

// Keeps references to the file, the path and the model, so all three must outlive it. It expects
// an empty model: the file's numbers for textures, materials, meshes and skins serve directly as
// places in the model's lists, which works only if those start at 0 and each entry of the file
// adds exactly one.
class Reader {
public:
    Reader(const gltf::Model& file, const std::string& path, Model& model)
        : m_file(file), m_path(path), m_model(model) {}

    // Materials need the textures, meshes the materials, nodes the meshes, skins the nodes, and
    // clips both nodes and meshes. The material added after the file's own must stay the last one,
    // since AddPrimitive finds it with back().
    void Read() {
        for (std::size_t i = 0; i < m_file.textures.size(); ++i) AddTexture(m_file.textures[i], i);
        for (const gltf::Material& material : m_file.materials) AddMaterial(material);
        // For what has none.
        AddMaterial(gltf::Material());
        for (const gltf::Mesh& mesh : m_file.meshes) AddMesh(mesh);
        AddNodes();
        for (const gltf::Skin& skin : m_file.skins) AddSkin(skin);
        // A node without a skin has -1 here and passes. The cast to int matters for that: compared
        // with an unsigned size, -1 would turn into a huge number and fail.
        for (const ModelNode& node : m_model.nodes)
            if (node.skin >= static_cast<int>(m_model.skins.size()))
                Fail("it names a skin that isn't there");
        // Only AddSkin sets bind poses, and only for meshes that a node shows together with a
        // skin. Shares without poses have nothing to refer to, so they are dropped and the mesh
        // stays rigid.
        for (const ModelMesh& mesh : m_model.meshes) {
            if (!mesh.mesh->bindPoses.empty() || mesh.mesh->boneShares.empty()) continue;
            Console::Warning(fmt::format(
                "{}: the mesh {} has no skin, so it doesn't follow its bones", m_path, mesh.name));
            mesh.mesh->boneShares.clear();
        }
        for (const gltf::Animation& animation : m_file.animations) AddClip(animation);
    }

private:
    // Bytes of the file, after a look at whether they are there.
    const unsigned char* Bytes(int viewIndex, std::size_t offset, std::size_t length,
                               std::size_t* stride = nullptr) const {
        const gltf::BufferView& view = At(m_file.bufferViews, viewIndex, "a part of its data");
        const gltf::Buffer& buffer = At(m_file.buffers, view.buffer, "a buffer");
        // Written with differences, as a sum of large numbers from the file could wrap round and
        // pass. Each comparison also keeps the next subtraction from going below zero. In a view
        // of 100 bytes, offset 90 with length 20 fails, because 20 is more than the 10 that are
        // left.
        if (view.byteOffset > buffer.data.size() ||
            view.byteLength > buffer.data.size() - view.byteOffset || offset > view.byteLength ||
            length > view.byteLength - offset)
            Fail("it is shorter than it says");
        // A stride of 0 means that the entries are packed, so the caller's own value stays.
        if (stride && view.byteStride) *stride = view.byteStride;
        return buffer.data.data() + view.byteOffset + offset;
    }

    // Calls read(bytes, index) for each entry of a list in the file.
    template <class F>
    void Visit(const gltf::Accessor& list, F&& read) const {
        // One entry's bytes: a vector of three floats takes 4 * 3 = 12.
        const std::size_t size =
            static_cast<std::size_t>(
                gltf::GetComponentSizeInBytes(static_cast<std::uint32_t>(list.componentType))) *
            static_cast<std::size_t>(
                gltf::GetNumComponentsInType(static_cast<std::uint32_t>(list.type)));
        // Must come before the length is worked out below, where count - 1 would wrap round.
        if (list.count == 0) return;
        if (list.bufferView >= 0) {
            std::size_t stride = size;
            // Asks for no bytes, just for the stride, which the real request needs for its length.
            Bytes(list.bufferView, 0, 0, &stride);
            // The last entry needs its own size but no full stride. Three entries of 12 bytes at a
            // stride of 32 take 2 * 32 + 12 = 76 bytes; asking for 96 would refuse valid files
            // whose lists are interleaved.
            const unsigned char* bytes =
                Bytes(list.bufferView, list.byteOffset, (list.count - 1) * stride + size);
            for (std::size_t i = 0; i < list.count; ++i) read(bytes + i * stride, i);
        }
        // A sparse list replaces single entries, so it comes after the full one and wins. read may
        // therefore see an index twice and must overwrite, not append. Without a full list the
        // other entries keep what the caller filled in, which is zero in Values and Indices.
        if (!list.sparse.isSparse) return;
        const auto count = static_cast<std::size_t>(std::max(list.sparse.count, 0));
        const int indexType = list.sparse.indices.componentType;
        // For an unknown type tinygltf gives a negative size, which would become enormous as an
        // unsigned number. With 1 in its place the loop gets as far as Index, which refuses the
        // type.
        const auto indexSize = static_cast<std::size_t>(
            std::max(gltf::GetComponentSizeInBytes(static_cast<std::uint32_t>(indexType)), 1));
        const unsigned char* indices =
            Bytes(list.sparse.indices.bufferView,
                  static_cast<std::size_t>(list.sparse.indices.byteOffset), count * indexSize);
        const unsigned char* values =
            Bytes(list.sparse.values.bufferView,
                  static_cast<std::size_t>(list.sparse.values.byteOffset), count * size);
        for (std::size_t i = 0; i < count; ++i) {
            const std::uint32_t index = Index(indices + i * indexSize, indexType);
            // The callers write straight to this place in a vector of list.count entries, so a
            // larger index would write past its end.
            if (index >= list.count) Fail("one of its lists changes an entry that isn't there");
            read(values + i * size, index);
        }
    }

    // A list of vectors or single numbers, as floats.
    template <class T>
    std::vector<T> Values(int accessor) const {
        // The length is checked before memory is taken for it. A list without a buffer view never
        // passes through Bytes, so nothing later would hold it against the file's size.
        const gltf::Accessor& list = At(m_file.accessors, accessor, "a list");
        // Nothing that fits into a file of this size can be longer.
        if (list.count > m_size) Fail("one of its lists is longer than the file");
        const int given = gltf::GetNumComponentsInType(static_cast<std::uint32_t>(list.type));
        const int size =
            gltf::GetComponentSizeInBytes(static_cast<std::uint32_t>(list.componentType));
        if (given <= 0 || size <= 0) Fail("it holds a list of an unknown kind");
        // The number of floats in T, which needn't be what the file gives. Surplus components are
        // ignored and missing ones stay 0: three colour components read as a vec4 leave the fourth
        // at 0, which AddColors has to allow for.
        constexpr int Wanted = sizeof(T) / sizeof(float);
        std::vector<T> values(list.count, T(0));
        Visit(list, [&](const unsigned char* bytes, std::size_t index) {
            // Relies on T being a plain run of floats, as glm's vectors and matrices are. Matrices
            // lie column by column both there and in the file.
            auto* target = reinterpret_cast<float*>(&values[index]);
            for (int i = 0; i < std::min(given, Wanted); ++i)
                target[i] = Number(bytes + i * size, list.componentType, list.normalized);
        });
        return values;
    }

    // The counterpart of Values for whole numbers, which mustn't pass through floats. They are
    // still relative to their own primitive; AddCorners checks and shifts them.
    std::vector<std::uint32_t> Indices(int accessor) const {
        const gltf::Accessor& list = At(m_file.accessors, accessor, "a list");
        if (list.count > m_size) Fail("one of its lists is longer than the file");
        std::vector<std::uint32_t> indices(list.count);
        Visit(list, [&](const unsigned char* bytes, std::size_t index) {
            indices[index] = Index(bytes, list.componentType);
        });
        return indices;
    }

    // Missing extras count as an empty object, so callers can look for fields straight away.
    // Present ones may still be of another kind, such as a list, which is why some callers ask
    // is_object first.
    Json Extras(const std::string& text) const {
        return text.empty() ? Json::object() : ParseJson(text);
    }

    // Still encoded, in one of two places: copied into the image by the callback in ReadGltf, or
    // left in the file's buffer, from where they pass the checks in Bytes. An empty result means
    // that there is no picture.
    std::string ImageBytes(const gltf::Image& image) const {
        const unsigned char* bytes = image.image.data();
        std::size_t length = image.image.size();
        if (image.bufferView >= 0) {
            length = At(m_file.bufferViews, image.bufferView, "a part of its data").byteLength;
            bytes = Bytes(image.bufferView, 0, length);
        }
        return {reinterpret_cast<const char*>(bytes), length};
    }

    // Adds one entry even if the image has no bytes, then a null one. Leaving it out would shift
    // all later textures against the numbers that materials use for them.
    void AddTexture(const gltf::Texture& texture, std::size_t index) {
        std::shared_ptr<Texture> made;
        const gltf::Image& image = At(m_file.images, texture.source, "an image");
        const std::string name = image.name.empty() ? fmt::format("texture{}", index) : image.name;
        if (std::string bytes = ImageBytes(image); !bytes.empty())
            made = Texture::DecodeMeanwhile(std::move(bytes), m_path + "#" + name);
        if (made) {
            made->SetPath(m_path + "#" + name);
            // Textures repeat when no sampler says otherwise, as glTF prescribes. Only wrapS is
            // read, and mirrored repeating counts as repeating too.
            bool repeats = true;
            if (texture.sampler >= 0)
                repeats = At(m_file.samplers, texture.sampler, "a sampler").wrapS !=
                          TINYGLTF_TEXTURE_WRAP_CLAMP_TO_EDGE;
            if (repeats) made->SetWrap(TextureWrap::Repeat);
        }
        m_model.textures.push_back(std::move(made));
    }

    // The shader named in the extras wins; "Toon", given or assumed, is refined by the alpha mode.
    // MASK without extras leads to "Toon/Cutout", while any other named shader stays, whatever the
    // mode.
    void AddMaterial(const gltf::Material& material) {
        const Json extras = Extras(material.extras_json_string);
        const bool isClear = material.alphaMode == "BLEND", hasHoles = material.alphaMode == "MASK";
        std::string shader = extras.is_object() ? extras.value("shader", "Toon") : "Toon";
        if (shader == "Toon" && hasHoles) shader = "Toon/Cutout";
        if (shader == "Toon" && isClear) shader = "CUSTOM/Toon/Transparent";
        auto made = std::make_shared<Material>(shader);
        made->SetName(material.name);
        made->SetPath(m_path + "#" + material.name);

        const gltf::PbrMetallicRoughness& surface = material.pbrMetallicRoughness;
        // A colour that doesn't have four numbers is passed over, and the material keeps the one
        // it was made with.
        if (surface.baseColorFactor.size() == 4) {
            const auto& factor = surface.baseColorFactor;
            made->SetColor(Color(static_cast<float>(factor[0]), static_cast<float>(factor[1]),
                                 static_cast<float>(factor[2]), static_cast<float>(factor[3])));
        }
        if (surface.baseColorTexture.index >= 0)
            made->SetTexture(At(m_model.textures, surface.baseColorTexture.index, "a texture"));
        if (hasHoles) made->SetFloat("_Cutoff", static_cast<float>(material.alphaCutoff));
        if (material.doubleSided) made->SetFloat("_BothSides", 1);
        // What else the extras hold is read as settings, after the values from glTF's own fields
        // are in place. The shader's name has done its work above and is taken out of a copy, so
        // that it isn't read as a setting.
        if (extras.is_object()) {
            Json settings = extras;
            settings.erase("shader");
            ReadMaterial(settings, *made, m_path);
        }
        made->MarkShared();
        m_model.materials.push_back(std::move(made));
    }

    // Puts the triangles of one material behind those that the mesh has already.
    void AddPrimitive(const gltf::Primitive& primitive, ModelMesh& target) {
        // An unset mode is -1 and means triangles. Strips and fans are skipped here as well. A
        // skipped primitive adds no submesh, so a mesh with one can't have coarse forms:
        // AddCoarseForms wants a submesh for each primitive.
        if (primitive.mode != -1 && primitive.mode != TINYGLTF_MODE_TRIANGLES)
            return;  // points and lines
        Mesh& mesh = *target.mesh;
        const auto attribute = [&](const char* name) {
            const auto found = primitive.attributes.find(name);
            return found == primitive.attributes.end() ? -1 : found->second;
        };
        // The vertices of all primitives share the mesh's lists. This is where the new ones start,
        // and the helpers below pad and shift by it.
        const std::size_t before = mesh.positions.size();
        // Positions are required: without them the attribute is -1 and Values fails. Their number
        // is what the other lists are measured against.
        const auto positions = Values<glm::vec3>(attribute("POSITION"));
        const std::size_t count = positions.size();
        // Keeps each list either empty or as long as the positions. Say the first primitive has
        // 100 vertices and no uv: the list stays empty. A second with 50 and uv first fills up 100
        // default entries and then adds its own, making 150. A third with 20 and no uv gets 20
        // defaults, making 170.
        const auto append = [&](auto& list, auto values, auto missing) {
            if (values.empty() && list.empty()) return;
            if (!values.empty() && values.size() != count)
                Fail("the lists of a mesh have different lengths");
            list.resize(before, missing);
            list.insert(list.end(), values.begin(), values.end());
            list.resize(before + count, missing);
        };
        // The second argument is there only so that T can be deduced from it.
        const auto optional = [&]<class T>(const char* name, T) {
            const int accessor = attribute(name);
            return accessor < 0 ? std::vector<T>() : Values<T>(accessor);
        };
        for (const glm::vec3& position : positions) mesh.positions.push_back(Mirrored(position));
        auto normals = optional("NORMAL", glm::vec3());
        for (glm::vec3& normal : normals) normal = Mirrored(normal);
        // Rows are counted from the upper edge in the file.
        auto uv = optional("TEXCOORD_0", glm::vec2()), uv2 = optional("TEXCOORD_1", glm::vec2());
        // Flipped before append adds its defaults, so those stay at (0, 0). A point at 0.25 from
        // the upper edge ends at 0.75.
        for (auto* list : {&uv, &uv2})
            for (glm::vec2& point : *list) point.y = 1 - point.y;
        // The default serves only meshes in which some primitives have normals and others don't.
        // If none has any, the list stays empty and AddMesh computes them all.
        append(mesh.normals, std::move(normals), glm::vec3(0, 0, -1));
        append(mesh.uv, std::move(uv), glm::vec2(0));
        append(mesh.uv2, std::move(uv2), glm::vec2(0));
        AddColors(attribute("COLOR_0"), mesh, append);
        AddShares(attribute("JOINTS_0"), attribute("WEIGHTS_0"), mesh, append);
        // Needs the new positions in the mesh already, as it takes the final length from them.
        AddShapes(primitive, mesh, before);

        std::vector<std::uint32_t> corners;
        if (primitive.indices >= 0) {
            corners = Indices(primitive.indices);
        } else {
            // Without indices the vertices themselves are the corners, three in a row for each
            // triangle: 0, 1, 2, then 3, 4, 5.
            corners.resize(count);
            std::iota(corners.begin(), corners.end(), 0u);
        }
        // Submeshes and materials grow together, so the entry at a place in one list belongs to
        // the same place in the other.
        mesh.submeshes.push_back(AddCorners(corners, before, count, mesh.corners));
        target.materials.push_back(primitive.material < 0
                                       ? m_model.materials.back()
                                       : At(m_model.materials, primitive.material, "a material"));
    }

    // Passes on the caller's append, which knows where the new vertices start and how many there
    // are. An empty list leads to white if other primitives have colours, and to no list at all if
    // none has.
    template <class F>
    void AddColors(int accessor, Mesh& mesh, F& append) const {
        std::vector<Color32> colors;
        if (accessor >= 0) {
            // Values leaves the missing fourth component at 0, which would make colours without
            // alpha fully transparent. They get 1 instead.
            const bool hasAlpha =
                At(m_file.accessors, accessor, "a list").type == TINYGLTF_TYPE_VEC4;
            for (const glm::vec4& value : Values<glm::vec4>(accessor)) {
                // Moves each component to the nearest step of 1/255 and then slightly above it, so
                // that turning it into a byte gives that step whether it rounds or cuts off. 0.2
                // is step 51; with the addition it is 0.201, or 51.255 steps.
                const glm::vec4 full = glm::round(value * 255.0f) / 255.0f + 0.001f;
                colors.push_back(Color32(Color(full.r, full.g, full.b, hasAlpha ? full.a : 1)));
            }
        }
        append(mesh.colors, std::move(colors), Color32(255, 255, 255));
    }

    // Works only if both lists are there; otherwise the vertices get the default, which is bone 0
    // with the whole share. Bone numbers pass through floats here, which is exact for 16 bits.
    template <class F>
    void AddShares(int joints, int weights, Mesh& mesh, F& append) const {
        std::vector<BoneShares> shares;
        if (joints >= 0 && weights >= 0) {
            const auto bones = Values<glm::vec4>(joints), amounts = Values<glm::vec4>(weights);
            if (bones.size() != amounts.size()) Fail("the lists of a mesh have different lengths");
            for (std::size_t i = 0; i < bones.size(); ++i)
                shares.push_back(MakeShares(bones[i], amounts[i]));
        }
        append(mesh.boneShares, std::move(shares), BoneShares{{}, {1, 0, 0, 0}});
    }

    // The largest first, together 1.
    static BoneShares MakeShares(const glm::vec4& bones, const glm::vec4& amounts) {
        // Positions within the two vectors, to be sorted by amount so that bones and amounts stay
        // paired. Equal amounts go by position, which gives the same order as a stable sort.
        std::array<int, 4> order{0, 1, 2, 3};
        // A stable sort would ask for memory, for each of thousands of corners.
        std::sort(order.begin(), order.end(), [&](int a, int b) {
            return amounts[a] > amounts[b] || (amounts[a] == amounts[b] && a < b);
        });
        const float sum = amounts.x + amounts.y + amounts.z + amounts.w;
        BoneShares shares{{}, {1, 0, 0, 0}};
        // Written this way round so that a sum that isn't a number ends here as well as 0 does.
        // Such a vertex follows bone 0 alone.
        if (!(sum > 0)) return shares;
        shares.bones[0] = static_cast<std::uint16_t>(bones[order[0]]);
        // The first share starts at 1 and gives up what the others take, so the total stays 1.
        // Amounts of 0.5, 0.3, 0.199 and 0.001 give 0.501, 0.3, 0.199 and 0. Stopping at the first
        // small amount is enough, since those after it are no larger.
        for (std::size_t i = 1; i < 4; ++i) {
            const float amount = amounts[order[i]] / sum;
            // Too little to be seen, but each costs time in every frame. The first takes it over:
            // what is missing would pull the corner to the world's middle.
            if (amount < 0.004f) break;
            shares.bones[i] = static_cast<std::uint16_t>(bones[order[i]]);
            shares.shares[i] = amount;
            shares.shares[0] -= amount;
        }
        return shares;
    }

    // Keeps the moves of each shape as long as the mesh's positions, although primitives may have
    // different numbers of shapes. A shape is filled with zeros up to this primitive's start,
    // takes its entries, and is then brought to the full length. Vertices without an entry thus
    // don't move. Turns stay empty until a primitive brings some.
    void AddShapes(const gltf::Primitive& primitive, Mesh& mesh, std::size_t before) const {
        const std::size_t all = mesh.positions.size();
        mesh.blendShapes.resize(std::max(mesh.blendShapes.size(), primitive.targets.size()));
        for (std::size_t i = 0; i < mesh.blendShapes.size(); ++i) {
            BlendShape& shape = mesh.blendShapes[i];
            shape.moves.resize(before);
            if (i < primitive.targets.size()) {
                const std::map<std::string, int>& target = primitive.targets[i];
                const auto add = [&](const char* name, std::vector<glm::vec3>& list) {
                    const auto found = target.find(name);
                    if (found == target.end()) return;
                    // Does nothing for moves, which have this length already, but the turns may be
                    // new and lack the earlier primitives' entries.
                    list.resize(before);
                    for (const glm::vec3& move : Values<glm::vec3>(found->second))
                        list.push_back(Mirrored(move));
                };
                add("POSITION", shape.moves);
                add("NORMAL", shape.turns);
            }
            shape.moves.resize(all);
            if (!shape.turns.empty()) shape.turns.resize(all);
        }
    }

    // The primitives come first: the names are matched to the shapes they made, and the coarse
    // forms to their submeshes.
    void AddMesh(const gltf::Mesh& mesh) {
        ModelMesh made;
        made.mesh = std::make_shared<Mesh>();
        made.name = mesh.name;
        made.mesh->SetPath(m_path + "#" + mesh.name);
        for (const gltf::Primitive& primitive : mesh.primitives) AddPrimitive(primitive, made);
        const Json extras = Extras(mesh.extras_json_string);
        if (const auto names = extras.find("targetNames"); names != extras.end())
            for (std::size_t i = 0; i < std::min(names->size(), made.mesh->blendShapes.size()); ++i)
                if ((*names)[i].is_string())
                    made.mesh->blendShapes[i].name = (*names)[i].get<std::string>();
        // The engine counts shapes up to 100 where the file counts to 1, so 0.25 becomes 25.
        // ReadTrack scales animated weights in the same way.
        for (const double weight : mesh.weights)
            made.weights.push_back(static_cast<float>(weight * 100));
        if (made.mesh->normals.empty()) made.mesh->ComputeNormals();
        made.mesh->Changed();
        if (const auto forms = extras.find("coarseForms"); forms != extras.end())
            AddCoarseForms(mesh, *forms, *made.mesh);
        m_model.meshes.push_back(std::move(made));
    }

    // The same mesh in fewer triangles: how far anything lies off, and for each of its materials a
    // list of corners. "coarseForms": [{"error": 0.002, "indices": [7, 8]}]
    void AddCoarseForms(const gltf::Mesh& mesh, const Json& list, Mesh& target) const {
        // Coarse forms bring only corners and share the vertices of the full mesh. The numbers
        // under "indices" name lists in the file, one for each primitive in the same order, so
        // both the submeshes and the file's primitives must match them in number.
        std::vector<CoarseForm> forms;
        for (const Json& one : list) {
            CoarseForm& form = forms.emplace_back();
            form.error = one.at("error").get<float>();
            const auto lists = one.at("indices").get<std::vector<int>>();
            if (lists.size() != target.submeshes.size() || lists.size() != mesh.primitives.size())
                Fail("a coarse form doesn't fit its mesh");
            // Repeats the offsets that AddPrimitive used. With primitives of 100 and 50 vertices,
            // the corners of the second are shifted by 100, and each may be at most 49 before
            // that.
            std::size_t before = 0;
            for (std::size_t i = 0; i < lists.size(); ++i) {
                const std::size_t count = CountOf(mesh.primitives[i]);
                form.submeshes.push_back(
                    AddCorners(Indices(lists[i]), before, count, form.corners));
                before += count;
            }
        }
        target.SetCoarseForms(std::move(forms));
    }

    // Takes the length from the description without reading the positions again. It equals the
    // number of vertices that AddPrimitive added.
    std::size_t CountOf(const gltf::Primitive& primitive) const {
        const auto positions = primitive.attributes.find("POSITION");
        return positions == primitive.attributes.end()
                   ? 0
                   : At(m_file.accessors, positions->second, "a list").count;
    }

    // Triangles of a part whose vertices lie behind others.
    static Submesh AddCorners(const std::vector<std::uint32_t>& corners, std::size_t before,
                              std::size_t count, std::vector<std::uint32_t>& all) {
        // Corners left over after the last full triangle are dropped: 8 corners make 2 triangles,
        // and the submesh counts 6.
        const std::size_t triangles = corners.size() / 3;
        // Must be made before the loop, while the size of the list is still the place where this
        // part begins.
        const Submesh part{static_cast<std::uint32_t>(all.size()),
                           static_cast<std::uint32_t>(triangles * 3)};
        for (std::size_t i = 0; i < triangles; ++i) {
            // The mirror turns them the other way round.
            for (const std::size_t k : {0, 2, 1}) {
                // A corner is checked against its own primitive before the shift; afterwards it
                // could point into another primitive's vertices unnoticed. With 100 vertices
                // before it, the triangle 4, 5, 6 is stored as 104, 106, 105.
                const std::uint32_t corner = corners[i * 3 + k];
                if (corner >= count) Fail("a triangle has a corner that isn't there");
                all.push_back(static_cast<std::uint32_t>(before) + corner);
            }
        }
        return part;
    }

    // Takes only the nodes of one scene: the default one, or the first if none is named. Nodes
    // outside it keep -1, and PlaceOf fails if a skin or a clip needs them. Without scenes the
    // model gets no nodes.
    void AddNodes() {
        m_places.assign(m_file.nodes.size(), -1);
        std::vector<int> tops;
        if (!m_file.scenes.empty())
            tops = At(m_file.scenes, std::max(m_file.defaultScene, 0), "a scene").nodes;
        for (const int top : tops) AddNode(top, -1, 1);
    }

    // Goes depth first and adds a node before its children, so a parent's place is lower than
    // theirs.
    void AddNode(int index, int parent, int depth) {
        if (depth > DeepestNode) Fail("its nodes hang too deep below each other");
        const gltf::Node& node = At(m_file.nodes, index, "a node");
        int& place = m_places[static_cast<std::size_t>(index)];
        // Catches a node with two parents and also a circle, which would come back to a node
        // already placed.
        if (place >= 0) Fail(fmt::format("its node {} hangs in two places", index));
        place = static_cast<int>(m_model.nodes.size());
        ModelNode made;
        made.name = node.name.empty() ? fmt::format("node{}", index) : node.name;
        std::replace(made.name.begin(), made.name.end(), '/', '_');  // names are parts of paths
        made.parent = parent;
        made.mesh = node.mesh;
        made.skin = node.skin;
        // Only the check matters here. AddSkin and AddClip later use this number on the model's
        // meshes without looking again.
        if (node.mesh >= 0) At(m_model.meshes, node.mesh, "a mesh");
        SetPlace(node, made);
        m_model.nodes.push_back(std::move(made));
        const int here = place;
        for (const int child : node.children) AddNode(child, here, depth + 1);
    }

    // A full matrix takes precedence over separate parts. Parts that the file leaves out keep the
    // defaults of ModelNode.
    static void SetPlace(const gltf::Node& node, ModelNode& made) {
        const auto part = [](const std::vector<double>& list, std::size_t i) {
            return static_cast<float>(list[i]);
        };
        if (node.matrix.size() == 16) {
            glm::mat4 matrix;
            // The file lists the matrix column by column: number 12 goes to matrix[3][0], the move
            // along X.
            for (int i = 0; i < 16; ++i)
                matrix[i / 4][i % 4] = part(node.matrix, static_cast<std::size_t>(i));
            glm::vec3 skew;
            glm::vec4 perspective;
            glm::decompose(Mirrored(matrix), made.scale, made.rotation, made.position, skew,
                           perspective);
            return;
        }
        if (const auto& t = node.translation; t.size() == 3)
            made.position = Mirrored(glm::vec3(part(t, 0), part(t, 1), part(t, 2)));
        // The file gives x, y, z, w, but glm's constructor takes w first.
        if (const auto& r = node.rotation; r.size() == 4)
            made.rotation =
                glm::normalize(Mirrored(glm::quat(part(r, 3), part(r, 0), part(r, 1), part(r, 2))));
        // Not mirrored: the two mirrors around a scale cancel out, as they do in the matrix.
        if (const auto& s = node.scale; s.size() == 3)
            made.scale = {part(s, 0), part(s, 1), part(s, 2)};
    }

    // Translates the file's number of a node into its place in the model; the two differ because
    // nodes are stored in the order of the tree.
    int PlaceOf(int node) const {
        const int place = At(m_places, node, "a node");
        if (place < 0) Fail(fmt::format("its node {} is used but hangs nowhere", node));
        return place;
    }

    // Bones keep the order of the file's joints, since the vertices' bone numbers count in it, and
    // so do the poses.
    void AddSkin(const gltf::Skin& skin) {
        ModelSkin made;
        for (const int joint : skin.joints) made.bones.push_back(PlaceOf(joint));
        if (skin.skeleton >= 0) made.root = PlaceOf(skin.skeleton);
        std::vector<glm::mat4> poses(made.bones.size(), glm::mat4(1));
        if (skin.inverseBindMatrices >= 0) {
            poses = Values<glm::mat4>(skin.inverseBindMatrices);
            // Joints without a pose get the unit matrix, and surplus poses are dropped, so there
            // is one for each bone.
            poses.resize(made.bones.size(), glm::mat4(1));
            for (glm::mat4& pose : poses) pose = Mirrored(pose);
        }
        // The poses belong to the meshes: they stay when other bones take over.
        const int index = static_cast<int>(m_model.skins.size());
        for (const ModelNode& node : m_model.nodes) {
            if (node.skin != index || node.mesh < 0) continue;
            Mesh& mesh = *m_model.meshes[static_cast<std::size_t>(node.mesh)].mesh;
            mesh.bindPoses = poses;
            // Bone numbers are looked at here because only now the number of bones is known.
            // Unused slots hold 0 and pass as long as the skin has a bone.
            for (const BoneShares& shares : mesh.boneShares)
                for (const std::uint16_t bone : shares.bones)
                    if (bone >= poses.size()) Fail("a mesh follows a bone that isn't there");
        }
        m_model.skins.push_back(std::move(made));
    }

    // Channels without a node, with an unknown target or without keys are left out; other
    // mismatches fail. The clip lasts until the latest key of its tracks.
    void AddClip(const gltf::Animation& animation) {
        ModelClip clip;
        clip.name = animation.name;
        for (const gltf::AnimationChannel& channel : animation.channels) {
            if (channel.target_node < 0) continue;
            const gltf::AnimationSampler& sampler =
                At(animation.samplers, channel.sampler, "a track");
            ModelTrack track;
            track.node = PlaceOf(channel.target_node);
            if (channel.target_path == "translation")
                track.target = TrackTarget::Position;
            else if (channel.target_path == "rotation")
                track.target = TrackTarget::Rotation;
            else if (channel.target_path == "scale")
                track.target = TrackTarget::Scale;
            else if (channel.target_path == "weights")
                track.target = TrackTarget::BlendShapes;
            else
                continue;
            ReadTrack(sampler, track);
            if (track.times.empty()) continue;
            const int mesh = m_model.nodes[track.node].mesh;
            // Each key needs a value for each shape: 10 times and 3 shapes make 30 values. This
            // holds for curves too, as ReadTrack has already turned them into plain keys. A node
            // without a mesh has nothing to compare with.
            if (track.target == TrackTarget::BlendShapes && mesh >= 0 &&
                track.values.size() !=
                    track.times.size() *
                        m_model.meshes[static_cast<std::size_t>(mesh)].mesh->blendShapes.size())
                Fail("a track doesn't fit the shapes of its mesh");
            clip.length = std::max(clip.length, track.times.back());
            clip.tracks.push_back(std::move(track));
        }
        const Json extras = Extras(animation.extras_json_string);
        if (extras.is_object()) ReadFacts(extras, clip);
        m_model.clips.push_back(std::move(clip));
    }

    // A clip loops only if "loop" is really the boolean true. An event must have a numeric time
    // and a call that isn't empty; its value is optional and becomes empty text if it is missing
    // or no string.
    static void ReadFacts(const Json& extras, ModelClip& clip) {
        const auto loop = extras.find("loop");
        clip.loops = loop != extras.end() && loop->is_boolean() && loop->get<bool>();
        const auto events = extras.find("events");
        if (events == extras.end() || !events->is_array()) return;
        const auto text = [](const Json& event, const char* name) {
            const auto found = event.find(name);
            return found != event.end() && found->is_string() ? found->get<std::string>() : "";
        };
        for (const Json& event : *events) {
            // An event that isn't an object gets the end iterator, so the check below treats it
            // like one without a time.
            const auto time = event.is_object() ? event.find("time") : event.end();
            if (time == event.end() || !time->is_number() || text(event, "call").empty())
                Fail("an event of the clip " + clip.name + " lacks its time or call");
            clip.events.push_back({time->get<float>(), text(event, "call"), text(event, "value")});
        }
    }

    // Brings all kinds of track to one flat list: key after key, each with width numbers, or three
    // times as many for a curve.
    void ReadTrack(const gltf::AnimationSampler& sampler, ModelTrack& track) const {
        track.times = Values<float>(sampler.input);
        const std::size_t keys = track.times.size();
        std::vector<float> numbers;
        std::size_t width = 3;
        if (track.target == TrackTarget::BlendShapes) {
            numbers = Values<float>(sampler.output);
        } else if (track.target == TrackTarget::Rotation) {
            width = 4;
            for (const glm::vec4& value : Values<glm::vec4>(sampler.output))
                numbers.insert(numbers.end(), {value.x, value.y, value.z, value.w});
        } else {
            for (const glm::vec3& value : Values<glm::vec3>(sampler.output))
                numbers.insert(numbers.end(), {value.x, value.y, value.z});
        }
        const bool isCurve = sampler.interpolation == "CUBICSPLINE";
        // A cubic spline stores three groups for each key: the slope before it, the value and the
        // slope after it.
        const std::size_t perKey = isCurve ? 3 : 1;
        // Has to come before the division by the number of keys.
        if (keys == 0) return;
        // The number of shapes isn't known here, so it follows from the counts: 120 numbers for 10
        // keys of a curve make 120 / 10 / 3 = 4. If the division leaves a rest, the product below
        // doesn't match and the track fails.
        if (track.target == TrackTarget::BlendShapes) width = numbers.size() / keys / perKey;
        if (width == 0 || numbers.size() != keys * width * perKey)
            Fail("a track has more times than values, or fewer");
        // Does to the flat numbers what Mirrored does to vectors and quaternions. Slopes are
        // treated like values, which is right because both only change sign or scale. Scales stay
        // as they are.
        for (std::size_t i = 0; i < numbers.size(); i += width) {
            if (track.target == TrackTarget::Position) numbers[i] = -numbers[i];
            if (track.target == TrackTarget::Rotation) {
                numbers[i + 1] = -numbers[i + 1];
                numbers[i + 2] = -numbers[i + 2];
            }
            if (track.target == TrackTarget::BlendShapes)
                for (std::size_t k = 0; k < width; ++k) numbers[i + k] *= 100;
        }
        track.isStepped = sampler.interpolation == "STEP";
        if (isCurve)
            Straighten(track, numbers, width);
        else
            track.values = std::move(numbers);
    }

    // Curves become keys so close to each other that lines between them do.
    static void Straighten(ModelTrack& track, const std::vector<float>& numbers,
                           std::size_t width) {
        constexpr float Step = 1 / 30.0f;
        // Takes the times out of the track, whose list is then filled again with the denser ones.
        const std::vector<float> times = std::exchange(track.times, {});
        const auto number = [&](std::size_t key, std::size_t kind, std::size_t i) {
            return numbers[(key * 3 + kind) * width + i];  // slope before, value, slope after
        };
        for (std::size_t key = 0; key + 1 < times.size(); ++key) {
            const float length = times[key + 1] - times[key];
            // Two keys 0.5 seconds apart give 15 steps. A gap of 0.01 would round to none and gets
            // 1, so no key is lost. The upper limit bounds the memory that a long gap can take.
            const int steps = std::clamp(static_cast<int>(length / Step + 0.5f), 1, 1000);
            for (int step = 0; step < steps; ++step) {
                const float t = static_cast<float>(step) / static_cast<float>(steps);
                const float t2 = t * t, t3 = t2 * t;
                track.times.push_back(times[key] + t * length);
                // The cubic Hermite formula. At t = 0 it yields exactly the key's value. Slopes
                // are given per second, hence the factor length; it uses the slope after this key
                // and the one before the next.
                for (std::size_t i = 0; i < width; ++i)
                    track.values.push_back((2 * t3 - 3 * t2 + 1) * number(key, 1, i) +
                                           length * (t3 - 2 * t2 + t) * number(key, 2, i) +
                                           (-2 * t3 + 3 * t2) * number(key + 1, 1, i) +
                                           length * (t3 - t2) * number(key + 1, 0, i));
            }
        }
        // Each stretch stops short of its end, which the next one adds as its own start. The last
        // key has no next one and is added here; a track with a single key consists of this alone.
        track.times.push_back(times.back());
        for (std::size_t i = 0; i < width; ++i)
            track.values.push_back(number(times.size() - 1, 1, i));
    }

    const gltf::Model& m_file;
    const std::string& m_path;
    Model& m_model;
    std::vector<int> m_places;  // of the file's nodes among the model's
    // The bytes of all buffers together, as a limit for the lengths of lists. The initialiser
    // reads m_file, so this member must stay declared after it.
    std::size_t m_size = [this] {
        std::size_t size = 0;
        for (const gltf::Buffer& buffer : m_file.buffers) size += buffer.data.size();
        return size;
    }();
};

// The file's description and then its numbers, each behind its length. The library doesn't look
// whether they are there, and follows the description however deep it goes.
void CheckChunks(std::string_view bytes) {
    // A binary glTF file starts with 12 bytes of its own; each chunk then has 4 bytes for its
    // length and 4 for its kind.
    constexpr std::size_t Head = 12, ChunkHead = 8;
    for (std::size_t begin = Head; begin + ChunkHead <= bytes.size();) {
        std::uint32_t length = 0;
        std::memcpy(&length, bytes.data() + begin, sizeof(length));
        // The loop's condition makes sure that the subtraction can't go below zero. In a file of
        // 200 bytes the first chunk may have up to 200 - 12 - 8 = 180.
        if (length > bytes.size() - begin - ChunkHead) Fail("it is shorter than it says");
        // Only the first chunk holds the description. Its depth must be checked before the library
        // parses it, because deep nesting could use up the stack.
        if (begin == Head && IsTooDeep(bytes.substr(Head + ChunkHead, length)))
            Fail("it is nested too deeply");
        begin += ChunkHead + length;
    }
}

}  // namespace

// The path isn't opened; it only goes into the names of what is made and into messages. Errors
// from here, from the library and from Reader reach the caller as exceptions.
void ReadGltf(std::string_view bytes, const std::string& path, Model& model) {
    CheckChunks(bytes);
    gltf::TinyGLTF loader;
    // Keeps the extras as text too. Reader parses that text for shaders, names of shapes, coarse
    // forms and events.
    loader.SetStoreOriginalJSONForExtrasAndExtensions(true);
    // Takes the place of the library's own decoding: pictures stay encoded until AddTexture hands
    // them on.
    loader.SetImageLoader(
        [](gltf::Image* image, const int, std::string*, std::string*, int, int,
           const unsigned char* data, int size, void*) {
            // What lies in the file's buffer stays there: nobody has looked yet at whether it does.
            if (image->bufferView < 0) image->image.assign(data, data + size);
            return true;
        },
        nullptr);
    gltf::Model file;
    std::string error, warning;
    if (!loader.LoadBinaryFromMemory(&file, &error, &warning,
                                     reinterpret_cast<const unsigned char*>(bytes.data()),
                                     static_cast<unsigned>(bytes.size()))) {
        while (!error.empty() && error.back() == '\n') error.pop_back();
        Fail(error.empty() ? "it isn't a binary glTF file" : error);
    }
    Reader(file, path, model).Read();
}

}  // namespace engine
