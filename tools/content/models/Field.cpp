/*
 * Builds bodies from fields, functions that are negative inside and positive outside, and turns
 * them into meshes. Bone2 and Egg give such values, Join and Carve combine them, Slope and Leave
 * question a finished field. Skin does the meshing: a Lattice holds the samples, cells cut by the
 * skin give vertices and cut lattice edges give pairs of triangles. The points are then drawn onto
 * the skin and Thinner merges them in place. It only marks dead faces, and Skin drops them when it
 * fills the mesh.
 */
#include "Field.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/matrix_access.hpp>
#include <queue>
#include <unordered_map>
#include <unordered_set>

namespace models {

// Finds the nearest place on the axis, held to its ends, and takes off the radius mixed for it. A
// point 0.5 beside the middle of a bone with radii 0.1 and 0.3 gets 0.5 - 0.2 = 0.3. The ends must
// differ, or the share is 0 divided by 0.
float Bone2(const glm::vec3& point, const glm::vec3& a, const glm::vec3& b, float ra, float rb) {
    const glm::vec3 axis = b - a;
    const float length2 = glm::dot(axis, axis);
    const float share = glm::clamp(glm::dot(point - a, axis) / length2, 0.0f, 1.0f);
    return glm::length(point - a - axis * share) - glm::mix(ra, rb, share);
}

// An estimate of the distance, exact along the axes: with radii (1, 2, 1), a point 3 above the
// centre has k0 = 1.5 and k1 = 0.75, which gives 1.5 * 0.5 / 0.75 = 1. No radius may be 0.
float Egg(const glm::vec3& point, const glm::vec3& centre, const glm::vec3& radii) {
    const glm::vec3 scaled = (point - centre) / radii;
    const float k0 = glm::length(scaled);
    const float k1 = glm::length(scaled / radii);
    // In the very centre k1 is 0, and the depth is the smallest radius.
    return k1 > 0 ? k0 * (k0 - 1) / k1 : -std::min({radii.x, radii.y, radii.z});
}

// The smaller value, lowered where both are close, which fills the seam. For a = b = 0 and a
// fillet of 0.04 it is -0.01; once they differ by the fillet or more it is the plain minimum. The
// fillet must be above 0, as it divides.
float Join(float a, float b, float fillet) {
    const float h = std::max(fillet - std::abs(a - b), 0.0f) / fillet;
    return std::min(a, b) - h * h * fillet * 0.25f;
}

// Takes b out of a: joining b to the outside of a and turning the sign back gives the larger of a
// and -b, with a rounded rim.
float Carve(float a, float b, float fillet) {
    return -Join(-a, b, fillet);
}

// Points to where the field grows, so outwards on a skin. The differences are not divided by their
// width, because only the direction is kept. It costs six calls of the field.
glm::vec3 Slope(const Field& field, const glm::vec3& point) {
    constexpr float Step = 0.0008f;
    const glm::vec3 slope(
        field(point + glm::vec3(Step, 0, 0)) - field(point - glm::vec3(Step, 0, 0)),
        field(point + glm::vec3(0, Step, 0)) - field(point - glm::vec3(0, Step, 0)),
        field(point + glm::vec3(0, 0, Step)) - field(point - glm::vec3(0, 0, Step)));
    const float length = glm::length(slope);
    // Where the field is level there is no direction, and up stands in to avoid dividing by 0.
    return length > 0 ? slope / length : glm::vec3(0, 1, 0);
}

// Gives the last point along the way whose field is still below outside. A start that is already
// out comes back unchanged if the way stays out, and a way that stays inside ends close to reach.
// The distances hold for a direction of length 1.
glm::vec3 Leave(const Field& field, const glm::vec3& start, const glm::vec3& direction,
                float outside, float reach) {
    float inner = 0, outer = reach;
    // Steps of 0.01 find the first sample outside; a gap narrower than that can be stepped over.
    for (float t = 0.01f; t < reach; t += 0.01f) {
        if (field(start + direction * t) < outside) {
            inner = t;
            continue;
        }
        outer = t;
        break;
    }
    // Fourteen halvings bring a step of 0.01 down to less than a millionth.
    for (int i = 0; i < 14; ++i) {
        const float middle = (inner + outer) / 2;
        (field(start + direction * middle) < outside ? inner : outer) = middle;
    }
    return start + direction * inner;
}

namespace {

// The error of a point against the planes of all faces that were merged into it.
struct Planes {
    // The upper half of a symmetric 4 by 4 matrix, row by row: xx, xy, xz, xd, yy, yz, yd, zz, zd,
    // dd. Add and At must agree on this order.
    double a[10] = {};

    void Add(const glm::dvec3& n, double d, double weight) {
        const double v[4] = {n.x, n.y, n.z, d};
        int k = 0;
        for (int i = 0; i < 4; ++i)
            for (int j = i; j < 4; ++j) a[k++] += v[i] * v[j] * weight;
    }
    void Add(const Planes& other) {
        for (int i = 0; i < 10; ++i) a[i] += other.a[i];
    }
    // The sum of weight times squared distance over all added planes. The plane z = 2 with weight
    // 3 stores 3, -6 and 12 in the last three places, so at z = 5 this gives 75 - 60 + 12 = 27,
    // which is 3 * 3 * 3.
    double At(const glm::dvec3& p) const {
        return a[0] * p.x * p.x + 2 * a[1] * p.x * p.y + 2 * a[2] * p.x * p.z + 2 * a[3] * p.x +
               a[4] * p.y * p.y + 2 * a[5] * p.y * p.z + 2 * a[6] * p.y + a[7] * p.z * p.z +
               2 * a[8] * p.z + a[9];
    }
};

// Merges the two ends of the cheapest edge until few enough vertices are left.
class Thinner {
public:
    // Works on the caller's vectors, which must outlive it. Each face adds its plane to its three
    // corners, weighted by twice its area, so large faces count for more.
    Thinner(std::vector<glm::vec3>& points, std::vector<glm::uvec3>& faces)
        : m_Points(points),
          m_Faces(faces),
          m_Planes(points.size()),
          m_Around(points.size()),
          m_Age(points.size()) {
        for (std::uint32_t f = 0; f < faces.size(); ++f) {
            const glm::dvec3 a = points[faces[f].x], b = points[faces[f].y], c = points[faces[f].z];
            const glm::dvec3 cross = glm::cross(b - a, c - a);
            const double area = glm::length(cross);
            // A face without area has no normal, but it is still listed around its corners.
            if (area > 0) {
                const glm::dvec3 normal = cross / area;
                for (int k = 0; k < 3; ++k)
                    m_Planes[faces[f][k]].Add(normal, -glm::dot(normal, a), area);
            }
            for (int k = 0; k < 3; ++k) m_Around[faces[f][k]].push_back(f);
        }
        // Neighbouring faces run along their common edge in opposite directions, so asking for the
        // smaller index first offers it once.
        for (const glm::uvec3& face : faces)
            for (int k = 0; k < 3; ++k)
                if (face[k] < face[(k + 1) % 3]) Offer(face[k], face[(k + 1) % 3]);
    }

    // Stops early when no offers are left, so more vertices than asked for can remain. A refused
    // edge is dropped and comes back only when a merge moves one of its ends.
    void Run(int vertices) {
        int left = static_cast<int>(m_Points.size());
        while (left > vertices && !m_Edges.empty()) {
            // A copy, since the pop and the offers made by Merge change the queue.
            const Edge edge = m_Edges.top();
            m_Edges.pop();
            // Old offers stay in the queue. Ages only grow, so an equal sum means that neither end
            // has moved since. A vertex that was merged away keeps its age, hence the test for
            // Gone.
            if (edge.age != m_Age[edge.a] + m_Age[edge.b] || Gone(edge.a) || Gone(edge.b)) continue;
            if (Merge(edge)) --left;
        }
    }

private:
    struct Edge {
        double cost;
        std::uint32_t a, b;
        int age;
        glm::vec3 point;
        // Turned round, because the queue puts its largest element on top and the cheapest is
        // wanted.
        bool operator<(const Edge& other) const { return cost > other.cost; }
    };

    bool Gone(std::uint32_t v) const { return m_Around[v].empty(); }

    void Offer(std::uint32_t a, std::uint32_t b) {
        Planes planes = m_Planes[a];
        planes.Add(m_Planes[b]);
        // The middle comes first and wins a tie, as a later choice has to be truly better.
        const glm::vec3 choices[] = {(m_Points[a] + m_Points[b]) / 2.0f, m_Points[a], m_Points[b]};
        glm::vec3 best = choices[0];
        double cost = planes.At(best);
        for (const glm::vec3& choice : choices) {
            const double error = planes.At(choice);
            if (error >= cost) continue;
            cost = error;
            best = choice;
        }
        // Long edges bend badly, so they cost more.
        const double length = glm::length(m_Points[a] - m_Points[b]);
        // Rounding can push the error slightly below 0, hence the max. On level ground the error
        // vanishes and the length decides: an edge twice as long costs eight times as much.
        m_Edges.push({std::max(cost, 0.0) + 2e-6 * length * length * length, a, b,
                      m_Age[a] + m_Age[b], best});
    }

    // Moves a to the new point and hands it the faces of b. The ends of an edge inside the surface
    // share two neighbours, the tips of its two faces; with more, the merge would pinch the
    // surface together.
    bool Merge(const Edge& edge) {
        if (Folds(edge.a, edge.b, edge.point) || Folds(edge.b, edge.a, edge.point) ||
            Neighbours(edge.a, edge.b) != 2)
            return false;
        m_Points[edge.a] = edge.point;
        m_Planes[edge.a].Add(m_Planes[edge.b]);
        for (std::uint32_t f : m_Around[edge.b]) {
            glm::uvec3& face = m_Faces[f];
            bool shared = false;
            for (int k = 0; k < 3; ++k) shared = shared || face[k] == edge.a;
            if (shared) {
                for (int k = 0; k < 3; ++k) {
                    // The list of b is left alone, because the loop is walking through it; it is
                    // cleared afterwards.
                    auto& around = m_Around[face[k]];
                    if (face[k] != edge.b)
                        around.erase(std::remove(around.begin(), around.end(), f), around.end());
                }
                // Three equal corners mark a dead face. The vector keeps its length, so the face
                // numbers in m_Around stay valid.
                face = glm::uvec3(0);
                continue;
            }
            for (int k = 0; k < 3; ++k)
                if (face[k] == edge.b) face[k] = edge.a;
            m_Around[edge.a].push_back(f);
        }
        m_Around[edge.b].clear();
        // Has to come before the new offers, which record the age, and makes the older offers of
        // this vertex stale.
        ++m_Age[edge.a];
        for (std::uint32_t other : Ring(edge.a)) Offer(edge.a, other);
        return true;
    }

    std::unordered_set<std::uint32_t> Ring(std::uint32_t v) const {
        std::unordered_set<std::uint32_t> ring;
        for (std::uint32_t f : m_Around[v])
            for (int k = 0; k < 3; ++k)
                if (m_Faces[f][k] != v) ring.insert(m_Faces[f][k]);
        return ring;
    }

    int Neighbours(std::uint32_t a, std::uint32_t b) const {
        const auto ring = Ring(a);
        int both = 0;
        for (std::uint32_t other : Ring(b)) both += static_cast<int>(ring.count(other));
        return both;
    }

    // Whether moving v to the point turns one of its faces over.
    bool Folds(std::uint32_t v, std::uint32_t partner, const glm::vec3& point) const {
        for (std::uint32_t f : m_Around[v]) {
            glm::vec3 corners[3], moved[3];
            bool dies = false;
            for (int k = 0; k < 3; ++k) {
                const std::uint32_t index = m_Faces[f][k];
                dies = dies || index == partner;
                corners[k] = m_Points[index];
                moved[k] = index == v ? point : corners[k];
            }
            // A face that has both ends vanishes in the merge, so its turning does not matter.
            if (dies) continue;
            const glm::vec3 before = glm::cross(corners[1] - corners[0], corners[2] - corners[0]);
            const glm::vec3 after = glm::cross(moved[1] - moved[0], moved[2] - moved[0]);
            // Refuses a turn of more than about 72 degrees, whose cosine is 0.3, well before a
            // face is upside down.
            if (glm::dot(before, after) < 0.3f * glm::length(before) * glm::length(after))
                return true;
        }
        return false;
    }

    std::vector<glm::vec3>& m_Points;
    std::vector<glm::uvec3>& m_Faces;
    std::vector<Planes> m_Planes;
    // The living faces at each vertex; an empty list means that the vertex is gone.
    std::vector<std::vector<std::uint32_t>> m_Around;
    std::vector<int> m_Age;
    std::priority_queue<Edge> m_Edges;
};

// The field on a lattice; far from the skin only coarse samples are taken.
class Lattice {
public:
    Lattice(const Field& field, const glm::vec3& low, const glm::vec3& high, float cell)
        : m_Low(low), m_Cell(cell), m_Size(glm::ceil((high - low) / cell)) {
        // Rounds up to whole blocks and beyond: 12 and 13 samples both become 18. Fill can thus
        // write full blocks without a check.
        m_Size = (m_Size / Block + 1) * Block;
        m_Values.resize(static_cast<std::size_t>(m_Size.x) * m_Size.y * m_Size.z);
        // This is 9.6 cells, while no sample of a block is further than about 5.2 cells from its
        // middle. If the field grows no faster than the distance, a block skipped for this reach
        // holds no skin.
        const float reach = cell * Block * 1.6f;
        for (int z = 0; z < m_Size.z; z += Block)
            for (int y = 0; y < m_Size.y; y += Block)
                for (int x = 0; x < m_Size.x; x += Block) Fill(field, {x, y, z}, reach);
    }

    glm::ivec3 Size() const { return m_Size; }
    glm::vec3 Point(const glm::vec3& at) const { return m_Low + at * m_Cell; }
    float At(int x, int y, int z) const {
        return m_Values[(static_cast<std::size_t>(z) * m_Size.y + y) * m_Size.x + x];
    }

private:
    static constexpr int Block = 6;

    // A block far from the skin gets its middle's value throughout. That is enough, as only the
    // sign counts where nothing is cut.
    void Fill(const Field& field, const glm::ivec3& corner, float reach) {
        const float middle = field(Point(glm::vec3(corner) + Block / 2.0f));
        for (int z = corner.z; z < corner.z + Block; ++z)
            for (int y = corner.y; y < corner.y + Block; ++y)
                for (int x = corner.x; x < corner.x + Block; ++x)
                    m_Values[(static_cast<std::size_t>(z) * m_Size.y + y) * m_Size.x + x] =
                        std::abs(middle) > reach ? middle : field(Point(glm::vec3(x, y, z)));
    }

    glm::vec3 m_Low;
    float m_Cell;
    glm::ivec3 m_Size;
    std::vector<float> m_Values;
};

}  // namespace

// The box needs at least a cell of room around the body, since no faces are made along its border
// and the mesh would be open there. A box without skin gives an empty mesh.
Mesh Skin(const Field& field, const glm::vec3& low, const glm::vec3& high, float cell,
          int vertices) {
    const Lattice lattice(field, low, high, cell);
    const glm::ivec3 size = lattice.Size();
    std::vector<glm::vec3> points;
    std::vector<glm::uvec3> faces;
    std::vector<int> vertexOf(static_cast<std::size_t>(size.x) * size.y * size.z, -1);
    const auto cellIndex = [&](int x, int y, int z) {
        return (static_cast<std::size_t>(z) * size.y + y) * size.x + x;
    };

    for (int z = 0; z + 1 < size.z; ++z) {
        for (int y = 0; y + 1 < size.y; ++y) {
            for (int x = 0; x + 1 < size.x; ++x) {
                // One vertex in the middle of where the skin cuts the edges of the cell.
                glm::vec3 sum(0);
                int cuts = 0;
                for (int axis = 0; axis < 3; ++axis) {
                    // The two bits of k choose one of the four parallel edges of the cell.
                    for (int k = 0; k < 4; ++k) {
                        glm::ivec3 a(x, y, z);
                        a[(axis + 1) % 3] += k & 1;
                        a[(axis + 2) % 3] += k >> 1;
                        glm::ivec3 b = a;
                        ++b[axis];
                        const float da = lattice.At(a.x, a.y, a.z), db = lattice.At(b.x, b.y, b.z);
                        // A value of exactly 0 counts as outside, here and for the faces below;
                        // both tests must agree.
                        if ((da < 0) == (db < 0)) continue;
                        // Values of -1 and 3 put the cut at -1 / (-1 - 3) = 0.25 of the edge. The
                        // signs differ, so the divisor is not 0.
                        sum += glm::mix(glm::vec3(a), glm::vec3(b), da / (da - db));
                        ++cuts;
                    }
                }
                if (cuts == 0) continue;
                vertexOf[cellIndex(x, y, z)] = static_cast<int>(points.size());
                points.push_back(lattice.Point(sum / static_cast<float>(cuts)));
            }
        }
    }
    // Starts at 1 because the cells around an edge reach one step back. All four contain the cut
    // edge, so each of them has a vertex.
    for (int z = 1; z + 1 < size.z; ++z) {
        for (int y = 1; y + 1 < size.y; ++y) {
            for (int x = 1; x + 1 < size.x; ++x) {
                const bool inside = lattice.At(x, y, z) < 0;
                for (int axis = 0; axis < 3; ++axis) {
                    glm::ivec3 end(x, y, z);
                    ++end[axis];
                    if (inside == (lattice.At(end.x, end.y, end.z) < 0)) continue;
                    std::uint32_t corners[4];
                    for (int k = 0; k < 4; ++k) {
                        glm::ivec3 c(x, y, z);
                        c[(axis + 1) % 3] -= (k == 1 || k == 2);
                        c[(axis + 2) % 3] -= (k >= 2);
                        corners[k] = static_cast<std::uint32_t>(vertexOf[cellIndex(c.x, c.y, c.z)]);
                    }
                    // The four cells go round the edge counter-clockwise as seen from its far end.
                    // If that end is inside, the order is turned so that faces look outwards.
                    if (!inside) std::swap(corners[1], corners[3]);
                    faces.emplace_back(corners[0], corners[1], corners[2]);
                    faces.emplace_back(corners[0], corners[2], corners[3]);
                }
            }
        }
    }

    const auto settle = [&](glm::vec3& point) {
        // Goes 0.8 of the way to the skin as the field tells it, and never more than 0.8 of a
        // cell, so a misleading value cannot throw a point far off.
        point -= Slope(field, point) * glm::clamp(field(point), -cell, cell) * 0.8f;
    };
    // Before the thinning, so that the planes it measures against lie close to the skin.
    for (glm::vec3& point : points) settle(point);
    Thinner(points, faces).Run(vertices);

    Mesh mesh;
    std::vector<int> place(points.size(), -1);
    for (const glm::uvec3& face : faces) {
        if (face.x == face.y) continue;
        for (int k = 0; k < 3; ++k) {
            // Vertices are made on first use, which leaves out merged ones and shares the rest
            // among their faces.
            int& index = place[face[k]];
            if (index < 0) {
                index = static_cast<int>(mesh.vertices.size());
                Vertex vertex;
                vertex.position = points[face[k]];
                // Merging may have put the point beside the skin again. The normal is taken
                // afterwards, at the final place.
                settle(vertex.position);
                vertex.normal = Slope(field, vertex.position);
                mesh.vertices.push_back(vertex);
            }
            mesh.triangles.push_back(static_cast<std::uint32_t>(index));
        }
    }
    return mesh;
}

}  // namespace models
