/*
 * Makes ever coarser forms of a part by moving points onto neighbours, which takes triangles away.
 * Coarsen drives one Coarsener through rising errors, and each pass goes on from what the last one
 * left. A quadric tells which move is cheapest and so comes first; whether it is allowed is
 * decided by measuring the vertices taken away against the triangles that now cover them. Vertices
 * at one place form a point: points carry the shape of the surface, while vertices carry texture,
 * normals and weights.
 */
#include "Coarse.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <map>
#include <queue>
#include <tuple>

namespace models {
namespace {

// Errors that a form may have: a pixel and a half of a person who is 3000 to 130 pixels high.
constexpr float Errors[] = {0.0008f, 0.0015f, 0.0024f, 0.0035f, 0.0055f, 0.008f, 0.012f, 0.018f};
// Smaller parts cost next to nothing as they are.
constexpr std::size_t FewTriangles = 150;

// Stands for no vertex and no point; as the largest number it lies beyond the indices in use.
constexpr std::uint32_t None = ~0u;

// How far a plane's points lie away, summed up over many planes (after Garland and Heckbert).
struct Quadric {
    // The ten different entries of a symmetric 4 by 4 matrix, row by row from the diagonal on.
    // Sums of planes stay this small however many are added.
    double a = 0, b = 0, c = 0, d = 0, e = 0, f = 0, g = 0, h = 0, i = 0, j = 0;

    // The plane is where dot(n, p) + w = 0, with n of length one. At then gives weight times the
    // squared distance: for n = (0, 0, 1), w = -2 and weight 3, a point at z = 5 gets 75 - 60 + 12
    // = 27, which is 3 times 3 squared.
    void Add(const glm::dvec3& n, double w, double weight) {
        a += weight * n.x * n.x, b += weight * n.x * n.y, c += weight * n.x * n.z;
        d += weight * n.x * w, e += weight * n.y * n.y, f += weight * n.y * n.z;
        g += weight * n.y * w, h += weight * n.z * n.z, i += weight * n.z * w, j += weight * w * w;
    }
    void Add(const Quadric& q) {
        a += q.a, b += q.b, c += q.c, d += q.d, e += q.e;
        f += q.f, g += q.g, h += q.h, i += q.i, j += q.j;
    }
    double At(const glm::dvec3& p) const {
        return a * p.x * p.x + 2 * b * p.x * p.y + 2 * c * p.x * p.z + 2 * d * p.x + e * p.y * p.y +
               2 * f * p.y * p.z + 2 * g * p.y + h * p.z * p.z + 2 * i * p.z + j;
    }
};

// Takes away one point after the other: its triangles go over to a neighbour. Vertices are only
// left out, never changed, so that whatever they carry stays right.
class Coarsener {
public:
    // The order matters: points are shared between pieces, so all pieces come first, and AddPlanes
    // finds the edges of the surface through m_around. The vertices are kept as pointers, so the
    // part has to outlive this object unchanged.
    explicit Coarsener(const Part& part) {
        for (std::size_t i = 0; i < part.pieces.size(); ++i) AddPiece(part.pieces[i].mesh, i);
        MeasurePaint();
        for (std::uint32_t t = 0; t < m_triangles.size(); ++t)
            for (const std::uint32_t corner : m_triangles[t].corners)
                m_around[m_points[corner]].push_back(t);
        for (std::uint32_t t = 0; t < m_triangles.size(); ++t) AddPlanes(t);
        m_samples.resize(m_triangles.size());
    }

    std::size_t Count() const { return m_left; }

    // Takes points away, cheapest first, until no move within the error is left. Errors should
    // rise from call to call, since nothing that was taken away comes back.
    void Reduce(float error) {
        m_allowed = error;
        for (std::uint32_t point = 0; point < m_around.size(); ++point) Consider(point);
        while (!m_queue.empty()) {
            const Candidate next = m_queue.top();
            m_queue.pop();
            // The queue can't drop entries from its middle. Consider raises the point's turn
            // instead, and entries with an older turn are skipped here.
            if (next.turn != m_turns[next.from] || m_around[next.from].empty()) continue;
            if (Collapse(next.from, next.to)) continue;
            // The next best neighbour gets its try. A refusal holds until the end of the pass,
            // even if the surroundings change, so a point runs out of tries at some time.
            m_refused[next.from].push_back(next.to);
            Consider(next.from);
        }
        // A larger error may allow in the next pass what was refused in this one.
        for (auto& refused : m_refused) refused.clear();
    }

    // Corners count through the vertices of all pieces, so the first of the piece is taken off:
    // with pieces starting at 0 and 100, corner 130 becomes vertex 30 of the second mesh.
    std::vector<std::vector<std::uint32_t>> Triangles(std::size_t pieces) const {
        std::vector<std::vector<std::uint32_t>> lists(pieces);
        for (const Triangle& triangle : m_triangles)
            if (triangle.isThere)
                for (const std::uint32_t corner : triangle.corners)
                    lists[triangle.piece].push_back(corner - m_firsts[triangle.piece]);
        return lists;
    }

private:
    struct Triangle {
        std::array<std::uint32_t, 3> corners;
        std::size_t piece;
        bool isThere = true;
    };
    struct Candidate {
        double cost;
        std::uint32_t from, to, turn;
        // Turned round, because a priority queue hands out its largest entry and the cheapest is
        // wanted. Equal costs go by the lower point, which keeps the result the same from run to
        // run.
        bool operator<(const Candidate& other) const {
            return std::tie(cost, from) > std::tie(other.cost, other.from);
        }
    };
    // A vertex that was taken away, and the triangle where it would lie now.
    struct Landing {
        std::uint32_t vertex, triangle;
    };

    void AddPiece(const Mesh& mesh, std::size_t piece) {
        const auto first = static_cast<std::uint32_t>(m_vertices.size());
        m_firsts.push_back(first);
        for (std::size_t i = 0; i < mesh.vertices.size(); ++i) {
            const Vertex& vertex = mesh.vertices[i];
            // Where a surface meets itself, its ends differ by what rounding left over.
            const glm::ivec3 place(glm::round(vertex.position * 1e5f));
            const auto next = static_cast<std::uint32_t>(m_around.size());
            // Places are looked up on a grid of 0.00001, over all pieces, so that pieces which
            // touch are joined there: x = 0.123456 and x = 0.123459 both give 12346. The first
            // vertex found gives the point its position.
            const auto [known, isNew] = m_places.try_emplace({place.x, place.y, place.z}, next);
            if (isNew) {
                m_around.emplace_back();
                m_positions.push_back(vertex.position);
                m_present.emplace_back();
            }
            m_points.push_back(known->second);
            m_vertices.push_back(&vertex);
            std::vector<glm::vec3>& moves = m_moves.emplace_back();
            for (const Morph& morph : mesh.morphs) moves.push_back(morph.moves[i]);
            // Of those that are alike in everything, one is enough.
            const auto index = first + static_cast<std::uint32_t>(i);
            // The search stays within the piece, as triangles can use vertices of their own mesh
            // only. Without this, doubled vertices would look like a cut in the texture to
            // FindTargets and block moves.
            std::vector<std::uint32_t>& present = m_present[known->second];
            const auto same = std::find_if(
                present.begin(), present.end(),
                [&](std::uint32_t other) { return other >= first && AreAlike(other, index); });
            m_stands.push_back(same == present.end() ? index : *same);
            if (same == present.end()) present.push_back(index);
        }
        for (std::size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) {
            Triangle triangle{
                {m_stands[first + mesh.triangles[i]], m_stands[first + mesh.triangles[i + 1]],
                 m_stands[first + mesh.triangles[i + 2]]},
                piece};
            const auto [a, b, c] = PointsOf(triangle);
            // A triangle with two corners at one point has no surface, and would upset the counts
            // of triangles at an edge.
            if (a != b && b != c && c != a) m_triangles.push_back(triangle);
        }
        m_left = m_triangles.size();
        m_quadrics.resize(m_around.size());
        m_turns.resize(m_around.size());
        m_refused.resize(m_around.size());
    }

    std::array<std::uint32_t, 3> PointsOf(const Triangle& triangle) const {
        return {m_points[triangle.corners[0]], m_points[triangle.corners[1]],
                m_points[triangle.corners[2]]};
    }

    // Ink, dim and the moves of the shapes have to be equal; the others may differ by a little.
    // With all the share on the first corner, PullDifference compares just the two vertices.
    bool AreAlike(std::uint32_t one, std::uint32_t other) const {
        const Vertex &a = *m_vertices[one], &b = *m_vertices[other];
        return glm::distance(a.uv, b.uv) < 1e-4f && glm::distance(a.detail, b.detail) < 1e-4f &&
               glm::distance(a.normal, b.normal) < 0.02f && a.ink == b.ink && a.dim == b.dim &&
               PullDifference(a, {&b, &b, &b}, {1, 0, 0}) < 0.01f && m_moves[one] == m_moves[other];
    }

    // How fast what is painted changes at each vertex, in units of the texture for a metre.
    void MeasurePaint() {
        m_paint.resize(m_vertices.size());
        std::vector<float> areas(m_vertices.size());
        for (const Triangle& triangle : m_triangles) {
            const Vertex &a = *m_vertices[triangle.corners[0]],
                         &b = *m_vertices[triangle.corners[1]],
                         &c = *m_vertices[triangle.corners[2]];
            const glm::vec3 along = b.position - a.position, across = c.position - a.position;
            // Twice the area of the triangle. The factor falls out again, since the rates are
            // divided by the sum of the same areas.
            const float area = glm::length(glm::cross(along, across));
            if (area <= 0) continue;
            // Times the area.
            const auto rate = [&](const glm::vec2& u, const glm::vec2& v) {
                // The length of the texture's gradient, times area. Edges (2, 0, 0) and (0, 1, 0)
                // with texture steps (0.5, 0) and (0, 0.25) give the root of 0.25 + 0.25, about
                // 0.71; divided by the area of 2 that is 0.35, from 0.25 in each direction.
                // Rounding could push the sum just below zero, hence the max.
                return std::sqrt(std::max(glm::dot(u, u) * glm::dot(across, across) -
                                              2 * glm::dot(u, v) * glm::dot(along, across) +
                                              glm::dot(v, v) * glm::dot(along, along),
                                          0.0f));
            };
            const glm::vec2 rates(rate(b.uv - a.uv, c.uv - a.uv),
                                  rate(b.detail - a.detail, c.detail - a.detail));
            for (const std::uint32_t corner : triangle.corners) {
                m_paint[corner] += rates;
                areas[corner] += area;
            }
        }
        // Large triangles count for more in this mean. The lower bound of 0.01 matters because
        // Difference divides by these rates, and where the texture doesn't change they would be
        // zero.
        for (std::size_t i = 0; i < m_paint.size(); ++i)
            m_paint[i] = glm::max(m_paint[i] / std::max(areas[i], 1e-12f), 0.01f);
    }

    void AddPlanes(std::uint32_t index) {
        const auto points = PointsOf(m_triangles[index]);
        const glm::dvec3 a(m_positions[points[0]]), b(m_positions[points[1]]),
            c(m_positions[points[2]]);
        const glm::dvec3 cross = glm::cross(b - a, c - a);
        const double area = glm::length(cross);
        // Without an area there is no normal, and the division below would fail.
        if (area <= 0) return;
        const glm::dvec3 normal = cross / area;
        for (const std::uint32_t point : points)
            m_quadrics[point].Add(normal, -glm::dot(normal, a), area);
        // An edge of the surface stays in its place by a plane across.
        for (int i = 0; i < 3; ++i) {
            const std::uint32_t from = points[i], to = points[(i + 1) % 3];
            // Just the rim, where a single triangle has the edge, gets such a plane.
            if (Shared(from, to) != 1) continue;
            const glm::dvec3 start(m_positions[from]), way = glm::dvec3(m_positions[to]) - start;
            // This plane holds the edge and stands upright on the triangle, so moving along a
            // straight rim costs nothing and leaving it does. For a right triangle with legs of 1,
            // the weight is 10 at a leg against 1 for the triangle's own plane.
            const glm::dvec3 across = glm::normalize(glm::cross(way, normal));
            for (const std::uint32_t point : {from, to})
                m_quadrics[point].Add(across, -glm::dot(across, start), glm::dot(way, way) * 10);
        }
    }

    bool Has(std::uint32_t triangle, std::uint32_t point) const {
        const auto points = PointsOf(m_triangles[triangle]);
        return std::find(points.begin(), points.end(), point) != points.end();
    }
    // Counts the triangles that have the edge from a to b: 1 at a rim, 2 inside a surface, more
    // where several sheets meet, and 0 if the points aren't neighbours.
    int Shared(std::uint32_t a, std::uint32_t b) const {
        return static_cast<int>(std::count_if(m_around[a].begin(), m_around[a].end(),
                                              [&](std::uint32_t t) { return Has(t, b); }));
    }

    std::vector<std::uint32_t> Neighbours(std::uint32_t point) const {
        std::vector<std::uint32_t> found;
        for (const std::uint32_t t : m_around[point])
            for (const std::uint32_t other : PointsOf(m_triangles[t]))
                if (other != point) found.push_back(other);
        // Sorted not just to drop doubles: Collapse intersects two of these lists, which needs
        // them in order.
        std::sort(found.begin(), found.end());
        found.erase(std::unique(found.begin(), found.end()), found.end());
        return found;
    }

    // Puts the best way to take a point away into the queue.
    void Consider(std::uint32_t point) {
        // Raised before anything else, so that entries already in the queue go stale even if no
        // new one follows.
        const std::uint32_t turn = ++m_turns[point];
        if (m_around[point].empty()) return;
        const std::vector<std::uint32_t> neighbours = Neighbours(point);
        const bool isAtEdge = std::any_of(neighbours.begin(), neighbours.end(),
                                          [&](std::uint32_t to) { return Shared(point, to) != 2; });
        Candidate best{std::numeric_limits<double>::max(), point, None, turn};
        for (const std::uint32_t to : neighbours) {
            const auto& refused = m_refused[point];
            if (std::find(refused.begin(), refused.end(), to) != refused.end()) continue;
            // A point at a rim may move along the rim only, or the outline would be pulled
            // inwards. A point whose edges all have two triangles is free to go to any neighbour.
            if (isAtEdge && Shared(point, to) != 1) continue;
            Quadric sum = m_quadrics[point];
            sum.Add(m_quadrics[to]);
            // Measured at the neighbour's place, since points move onto each other and never to a
            // new place between them. The cost sets the order alone; the limit is checked in
            // Collapse.
            const double cost = sum.At(m_positions[to]);
            if (cost < best.cost) best.cost = cost, best.to = to;
        }
        if (best.to != None) m_queue.push(best);
    }

    // Whose place each vertex at the point takes; none where the texture is cut differently.
    bool FindTargets(std::uint32_t from, std::uint32_t to,
                     std::map<std::uint32_t, std::uint32_t>& targets) const {
        // Triangles that hold both points show which vertices belong together; the others just add
        // their vertex without a partner. If 7 and 8 lie on a cut at the point, a move along the
        // cut finds 7 to 20 and 8 to 21. A move away from the cut finds a partner for one of them,
        // and is refused.
        for (const std::uint32_t t : m_around[from]) {
            std::uint32_t own = None, other = None;
            for (const std::uint32_t corner : m_triangles[t].corners) {
                if (m_points[corner] == from) own = corner;
                if (m_points[corner] == to) other = corner;
            }
            const auto [known, isNew] = targets.try_emplace(own, other);
            if (isNew || other == None || known->second == other) continue;
            // Two partners for one vertex mean that the texture is cut at the neighbour but not
            // here.
            if (known->second != None) return false;
            known->second = other;
        }
        return std::all_of(targets.begin(), targets.end(),
                           [](const auto& pair) { return pair.second != None; });
    }

    // Not brought to length one: its length is twice the area, so it is zero for a triangle
    // without surface.
    glm::vec3 NormalOf(const Triangle& triangle) const {
        const auto points = PointsOf(triangle);
        const glm::vec3& a = m_positions[points[0]];
        return glm::cross(m_positions[points[1]] - a, m_positions[points[2]] - a);
    }

    bool Collapse(std::uint32_t from, std::uint32_t to) {
        // Where the neighbours touch elsewhere too, the surface would fold onto itself.
        const auto mine = Neighbours(from), others = Neighbours(to);
        std::vector<std::uint32_t> common;
        std::set_intersection(mine.begin(), mine.end(), others.begin(), others.end(),
                              std::back_inserter(common));
        // Inside a surface the edge has 2 triangles, whose far corners are the 2 common
        // neighbours. A third one would mean a ring of edges without a triangle in it, as round a
        // thin tube.
        if (static_cast<int>(common.size()) != Shared(from, to)) return false;
        std::map<std::uint32_t, std::uint32_t> targets;
        if (!FindTargets(from, to, targets)) return false;

        std::vector<std::uint32_t> changed;
        std::vector<Triangle> fresh;
        for (const std::uint32_t t : m_around[from]) {
            if (Has(t, to)) continue;
            Triangle triangle = m_triangles[t];
            const glm::vec3 before = NormalOf(triangle);
            for (std::uint32_t& corner : triangle.corners)
                if (m_points[corner] == from) corner = targets[corner];
            const glm::vec3 after = NormalOf(triangle);
            // Refuses a triangle that turns by more than about 72 degrees, where the cosine is
            // 0.3, and one that loses its whole area, as both sides are zero then.
            if (glm::dot(before, after) <= 0.3f * glm::length(before) * glm::length(after))
                return false;
            changed.push_back(t);
            fresh.push_back(triangle);
        }
        // If all triangles at the point also hold the neighbour, the move would wipe out this bit
        // of surface, and nothing would be left to measure against.
        if (fresh.empty()) return false;

        std::vector<Landing> landings;
        // Finds the new triangle that stands best for a vertex taken away, among those of its own
        // piece. If there is none of that piece, the distance stays at its maximum and the move is
        // refused. The landing names the triangle by its old index, because fresh[i] later takes
        // the place of changed[i].
        const auto lands = [&](std::uint32_t vertex) {
            float least = std::numeric_limits<float>::max();
            std::size_t best = 0;
            for (std::size_t i = 0; i < fresh.size(); ++i) {
                if (fresh[i].piece != PieceOf(vertex)) continue;
                const float distance = Difference(vertex, fresh[i]);
                if (distance < least) least = distance, best = i;
            }
            landings.push_back({vertex, changed[best]});
            return least <= m_allowed;
        };
        for (const auto& [own, target] : targets)
            if (!lands(own)) return false;
        // Vertices taken away earlier are measured again from where they were at first, so errors
        // don't pile up unseen over many moves. This includes those lying in triangles that are
        // about to vanish.
        for (const std::uint32_t t : m_around[from])
            for (const std::uint32_t vertex : m_samples[t])
                if (!lands(vertex)) return false;

        // From here on nothing can refuse, so a refused move leaves no trace. The old lists have
        // to be emptied before the landings go in, since the changed triangles are among them.
        for (const std::uint32_t t : m_around[from]) m_samples[t].clear();
        for (const Landing& landing : landings)
            m_samples[landing.triangle].push_back(landing.vertex);
        for (const std::uint32_t t : m_around[from]) {
            if (!Has(t, to)) continue;
            for (const std::uint32_t point : PointsOf(m_triangles[t]))
                if (point != from) std::erase(m_around[point], t);
            // Marked and not erased, as other lists hold triangles by index.
            m_triangles[t].isThere = false;
            --m_left;
        }
        for (std::size_t i = 0; i < changed.size(); ++i) {
            // The other two corners already list this triangle under the same index, so just the
            // new point has to learn of it.
            m_triangles[changed[i]] = fresh[i];
            m_around[to].push_back(changed[i]);
        }
        m_around[from].clear();
        // The point that stays takes over the planes of the one that went, and so remembers the
        // surface it now stands for. That changes the cost of moving to it or from it, so its
        // neighbours and itself are considered anew.
        m_quadrics[to].Add(m_quadrics[from]);
        for (const std::uint32_t point : Neighbours(to)) Consider(point);
        Consider(to);
        return true;
    }

    // Finds the last piece that starts at or before the vertex. With starts 0, 100 and 250, vertex
    // 100 gives 2 - 1 = 1. An empty piece shares its start with the next one and is passed over.
    std::size_t PieceOf(std::uint32_t vertex) const {
        return static_cast<std::size_t>(std::upper_bound(m_firsts.begin(), m_firsts.end(), vertex) -
                                        m_firsts.begin()) -
               1;
    }

    // How far off a vertex is when this triangle stands for it, in all that it carries.
    float Difference(std::uint32_t index, const Triangle& triangle) const {
        const Vertex& vertex = *m_vertices[index];
        std::array<const Vertex*, 3> corners;
        for (int i = 0; i < 3; ++i) corners[i] = m_vertices[triangle.corners[i]];
        const glm::vec3 share = Nearest(vertex.position, corners);
        Vertex there;
        there.position = there.normal = glm::vec3(0);
        there.ink = 0;
        for (int i = 0; i < 3; ++i) {
            there.position += corners[i]->position * share[i];
            there.normal += corners[i]->normal * share[i];
            there.uv += corners[i]->uv * share[i];
            there.detail += corners[i]->detail * share[i];
            there.ink += corners[i]->ink * share[i];
        }
        float difference = glm::distance(vertex.position, there.position);
        if (difference > m_allowed) return difference;
        // What is painted there shifts with the surface. A light that falls otherwise, a thinner
        // line and a bone that pulls more are seen less than a surface in the wrong place.
        constexpr float Light = 0.012f, Ink = 0.006f, Pull = 0.06f;
        // The largest counts, not the sum, so each kind of error is held to the limit by itself.
        const auto add = [&](float more) { difference = std::max(difference, more); };
        // Divided by the rate of change, a shift in the texture becomes a way on the surface:
        // 0.002 at a rate of 2 counts as 0.001.
        add(glm::distance(vertex.uv, there.uv) / m_paint[index].x);
        add(glm::distance(vertex.detail, there.detail) / m_paint[index].y);
        const float length = glm::length(there.normal);
        // Normals of the corners may cancel out, and then there is no direction to compare.
        if (length > 0) add(glm::distance(vertex.normal, there.normal / length) * Light);
        add(std::abs(vertex.ink - there.ink) * Ink);
        if (difference > m_allowed) return difference;
        add(PullDifference(vertex, corners, share) * Pull);
        const std::vector<glm::vec3>& moves = m_moves[index];
        // The position may fit at rest and still be off when a shape is fully on, so the moves are
        // compared too.
        for (std::size_t i = 0; i < moves.size(); ++i) {
            glm::vec3 move(0);
            for (int k = 0; k < 3; ++k) move += m_moves[triangle.corners[k]][i] * share[k];
            add(glm::distance(moves[i], move));
        }
        return difference;
    }

    // Sums up by how much the pull of each bone differs. A vertex wholly on one bone, against a
    // triangle with 0.7 of that bone and 0.3 of another, gives 0.3 + 0.3 = 0.6. If the weights of
    // both add up to one, the result lies between 0 and 2.
    static float PullDifference(const Vertex& vertex, const std::array<const Vertex*, 3>& corners,
                                const glm::vec3& share) {
        std::array<float, BoneCount> pull{};
        for (const auto& one : vertex.weights) pull[static_cast<int>(one.bone)] += one.amount;
        for (int i = 0; i < 3; ++i)
            for (const auto& one : corners[i]->weights)
                pull[static_cast<int>(one.bone)] -= one.amount * share[i];
        float sum = 0;
        for (const float one : pull) sum += std::abs(one);
        return sum;
    }

    // The nearest point of a triangle, as shares of its corners (after Ericson).
    static glm::vec3 Nearest(const glm::vec3& p, const std::array<const Vertex*, 3>& corners) {
        // Tries corners and edges before the inside, and each test builds on those before it
        // having failed, so their order has to stay. With a = (0, 0), b = (1, 0), c = (0, 1) and p
        // = (0.25, -1), d1 is 0.25 and d3 is -0.75; the edge from a to b is met, with shares 0.75,
        // 0.25 and 0.
        const glm::vec3 &a = corners[0]->position, &b = corners[1]->position,
                        &c = corners[2]->position;
        const glm::vec3 ab = b - a, ac = c - a, ap = p - a, bp = p - b, cp = p - c;
        const float d1 = glm::dot(ab, ap), d2 = glm::dot(ac, ap);
        if (d1 <= 0 && d2 <= 0) return {1, 0, 0};
        const float d3 = glm::dot(ab, bp), d4 = glm::dot(ac, bp);
        if (d3 >= 0 && d4 <= d3) return {0, 1, 0};
        const float vc = d1 * d4 - d3 * d2;
        if (vc <= 0 && d1 >= 0 && d3 <= 0) return {1 - d1 / (d1 - d3), d1 / (d1 - d3), 0};
        const float d5 = glm::dot(ab, cp), d6 = glm::dot(ac, cp);
        if (d6 >= 0 && d5 <= d6) return {0, 0, 1};
        const float vb = d5 * d2 - d1 * d6;
        if (vb <= 0 && d2 >= 0 && d6 <= 0) return {1 - d2 / (d2 - d6), 0, d2 / (d2 - d6)};
        const float va = d3 * d6 - d5 * d4;
        if (va <= 0 && d4 >= d3 && d5 >= d6) {
            const float share = (d4 - d3) / ((d4 - d3) + (d5 - d6));
            return {0, 1 - share, share};
        }
        // Inside, the shares go by the areas of the three smaller triangles that the point makes
        // with the edges.
        const float sum = va + vb + vc;
        return {va / sum, vb / sum, vc / sum};
    }

    std::vector<const Vertex*> m_vertices;        // of all pieces
    std::vector<std::vector<glm::vec3>> m_moves;  // of each vertex, by the part's shapes
    std::vector<std::uint32_t> m_firsts;          // of each piece, among the vertices
    std::vector<std::uint32_t> m_points;  // of each vertex: those at one place are one point
    std::vector<std::uint32_t> m_stands;  // of each vertex: the one that stands for it
    std::vector<glm::vec2> m_paint;       // of each vertex: see MeasurePaint
    // From a rounded place to its point, over all pieces.
    std::map<std::tuple<int, int, int>, std::uint32_t> m_places;
    // Never shortened after the start, so that indices into it stay valid; m_left has the number
    // still in use.
    std::vector<Triangle> m_triangles;
    std::size_t m_left = 0;

    // Of each point.
    std::vector<glm::vec3> m_positions;
    std::vector<std::vector<std::uint32_t>> m_present;  // its vertices
    std::vector<std::vector<std::uint32_t>> m_around;   // its triangles
    std::vector<Quadric> m_quadrics;
    std::vector<std::uint32_t> m_turns;                 // how often it was considered
    std::vector<std::vector<std::uint32_t>> m_refused;  // neighbours that can't take its place

    // Of each triangle: the vertices that were taken away and would lie in it.
    std::vector<std::vector<std::uint32_t>> m_samples;
    std::priority_queue<Candidate> m_queue;
    // The error of the present pass, which Difference and Collapse measure against.
    float m_allowed = 0;
};

}  // namespace

std::vector<CoarseForm> Coarsen(const Part& part) {
    Coarsener coarsener(part);
    std::vector<CoarseForm> forms;
    std::size_t before = coarsener.Count();
    for (const float error : Errors) {
        // Tests the last count that was low enough to go on from, so a small part gets no coarser
        // forms at all.
        if (before < FewTriangles) break;
        coarsener.Reduce(error);
        // A form that saves little isn't worth its room.
        if (static_cast<double>(coarsener.Count()) > 0.75 * static_cast<double>(before)) continue;
        // Savings are counted from here next time. From 1000 triangles, 800 are passed over and
        // 1000 stays the measure; 700 are taken, and the next form may have 525 at most.
        before = coarsener.Count();
        // The part's care scales the error that is noted with the form, not the one that Reduce
        // worked with.
        CoarseForm form{error * part.care, coarsener.Triangles(part.pieces.size())};
        // A form in which some piece has no triangles is left out, though its count still serves
        // as the measure for the next.
        const bool isWhole = std::none_of(form.triangles.begin(), form.triangles.end(),
                                          [](const auto& list) { return list.empty(); });
        if (isWhole) forms.push_back(std::move(form));
    }
    return forms;
}

}  // namespace models
