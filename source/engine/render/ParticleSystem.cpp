/*
 * Moves, emits and draws particles as squares that face the camera. Run advances the enabled
 * systems, which register themselves in a shared list: living particles move, new ones start with
 * the age they should already have, and dead ones are removed. Hits found while moving are stored
 * and reported after all systems have advanced, because listeners may change that list. Fill later
 * turns what is left into quads. Positions are in the world or in the object's own space,
 * depending on m_worldSpace.
 */
#include "engine/render/ParticleSystem.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <random>

#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/routine/Clock.h"

namespace engine {
namespace {

// Holds for each system, and also limits a single burst and the particles that are due, so that
// huge numbers don't cost endless rounds.
constexpr int MostParticles = 1000;

std::vector<ParticleSystem*>& Systems() {
    static std::vector<ParticleSystem*> systems;
    return systems;
}

// One source with its default seed serves all systems, so the sequence begins the same in each run
// of the program. The bounds may come in either order.
float Random(float from, float to) {
    static std::minstd_rand source;
    return std::uniform_real_distribution<float>(0, 1)(source) * (to - from) + from;
}
float Random(const glm::vec2& range) {
    return Random(range.x, range.y);
}

// A direction at most so many degrees away from Y.
glm::vec3 RandomDirection(float angle) {
    // Drawing Y evenly, not the angle, spreads directions evenly over the sphere. An angle of 60
    // gives Y from 0.5 to 1, and 180 gives -1 to 1, the whole sphere. Beyond 180 the cosine would
    // rise again, hence the limit.
    const float y = Random(std::cos(glm::radians(std::min(angle, 180.0f))), 1);
    const float turn = Random(0, 360), aside = std::sqrt(std::max(0.0f, 1 - y * y));
    return {aside * std::cos(glm::radians(turn)), y, aside * std::sin(glm::radians(turn))};
}

// The value of a list of equal distances at a share of the way.
template <class T, class F>
T Along(const std::vector<T>& values, float share, const F& mix) {
    // The list must not be empty and the share lies from 0 to 1. Three values at 0.75 give place
    // 1.5, halfway between the second and the third. At 1 both neighbours are the last value, so
    // nothing is read past the end.
    const float place = share * static_cast<float>(values.size() - 1);
    const auto before = std::min(static_cast<std::size_t>(place), values.size() - 1);
    const auto after = std::min(before + 1, values.size() - 1);
    return mix(values[before], values[after], place - static_cast<float>(before));
}

// From the beginning on: what lies before it would take as many rounds as fit in there.
void Duration(Fields& fields, std::string_view name, float& seconds) {
    fields(name, seconds);
    if (seconds >= 0) return;
    fields.Fail(fmt::format("{} begins with 0", name));
    seconds = 0;
}

}  // namespace

void ParticleSystem::Burst::Describe(Fields& fields) {
    Duration(fields, "time", time);
    fields("count", count);
}

void ParticleSystem::Describe(Fields& fields) {
    BatchRenderer::Describe(fields);
    // Not held at 0 like the delay below: Emit puts its own lower limit under the length of a
    // looping round.
    fields("duration", m_duration);
    Duration(fields, "startDelay", m_startDelay);
    fields("loop", m_loop);
    fields("playOnAwake", m_playOnAwake);
    fields("rate", m_rate);
    fields("bursts", m_bursts);
    fields("shape", m_shape);
    fields("radius", m_radius);
    fields("angle", m_angle);
    fields("boxSize", m_boxSize);
    fields("lifetime", m_lifetime);
    fields("speed", m_speed);
    fields("size", m_size);
    fields("rotation", m_rotation);
    fields("spin", m_spin);
    fields("gravity", m_gravity);
    fields("colors", m_colors);
    fields("colorsOverLife", m_colorsOverLife);
    fields("sizesOverLife", m_sizesOverLife);
    fields("worldSpace", m_worldSpace);
    fields("collides", m_collides);
    fields("collisionLayers", m_collisionLayers);
    fields("texture", m_texture);
    fields("additive", m_additive);
}

void ParticleSystem::OnCreate() {
    // A material that was set before stays, and m_additive then has no say in it.
    if (!GetSharedMaterial())
        SetMaterial(std::make_shared<Material>(m_additive ? "Particles/Add" : "Particles/Alpha"));
}

void ParticleSystem::OnEnable() {
    Systems().push_back(this);
    if (m_playOnAwake) Play();
}

void ParticleSystem::OnDisable() {
    // Out of the list first of all, so that Run no longer reaches this system. Children are left
    // alone here, unlike in Stop and Clear.
    std::erase(Systems(), this);
    m_isPlaying = false;
    m_particles.clear();
}

// Play, Stop, Clear and IsAlive go through here, so they reach the systems of the children as
// well.
template <class F>
void ParticleSystem::Each(F&& work) const {
    for (const Ref<ParticleSystem>& system : GetComponentsInChildren<ParticleSystem>())
        work(*system);
}

void ParticleSystem::Play() {
    Each([](ParticleSystem& system) {
        // A system that is already playing goes on undisturbed instead of starting over.
        if (system.m_isPlaying) return;
        system.m_isPlaying = true;
        system.m_lastTime = Clock::Time();
        // Time runs up from minus the delay, and Advance emits nothing until it reaches 0.
        system.m_time = -system.m_startDelay;
        // Lies before 0, since Emit leaves out what happened at exactly this time: a burst at time
        // 0 would otherwise be missed.
        system.m_emittedUntil = -1;
        system.m_due = 0;
    });
}

// Ends the emission only. Living particles go on until their time is up, and IsAlive stays true as
// long.
void ParticleSystem::Stop() {
    Each([](ParticleSystem& system) { system.m_isPlaying = false; });
}

void ParticleSystem::Clear() {
    Each([](ParticleSystem& system) { system.m_particles.clear(); });
}

bool ParticleSystem::IsAlive() const {
    bool isAlive = false;
    Each([&](const ParticleSystem& system) {
        isAlive = isAlive || system.m_isPlaying || !system.m_particles.empty();
    });
    return isAlive;
}

void ParticleSystem::SetParticles(std::vector<Particle> particles) {
    m_particles = std::move(particles);
    // The new particles count from now, so the next Advance doesn't move them by time that passed
    // before they were set.
    m_lastTime = Clock::Time();
}

// `age` is how many seconds ago the particle should have begun, as several may fall between two
// frames. It is moved on by that much at the end.
void ParticleSystem::Start(double age) {
    if (m_particles.size() >= static_cast<std::size_t>(MostParticles)) return;
    Particle particle;
    // The root spreads points evenly over a disc: half the radius holds a quarter of its area, and
    // sqrt(0.25) is 0.5.
    const float reach = m_radius * std::sqrt(Random(0, 1)), turn = Random(0, 2 * 3.14159265f);
    glm::vec3 direction(0, 1, 0);
    switch (m_shape) {
        case ParticleShape::Cone:
            particle.position = {reach * std::cos(turn), 0, reach * std::sin(turn)};
            direction = RandomDirection(m_angle);
            break;
        case ParticleShape::Sphere:
            direction = RandomDirection(180);
            // The same for a ball, where half the radius holds an eighth of the volume:
            // cbrt(0.125) is 0.5.
            particle.position = direction * m_radius * std::cbrt(Random(0, 1));
            break;
        case ParticleShape::Circle:
            direction = {std::cos(turn), std::sin(turn), 0};
            particle.position = direction * reach;
            break;
        case ParticleShape::Box:
            for (int axis = 0; axis < 3; ++axis)
                particle.position[axis] = Random(-0.5f, 0.5f) * m_boxSize[axis];
    }
    particle.velocity = direction * Random(m_speed);
    // Taken to the world once, at birth, so that particles stay behind when the object moves on.
    // The velocity takes rotation and scale but not the position.
    if (m_worldSpace) {
        const glm::mat4& matrix = GetTransform().LocalToWorld();
        particle.position = matrix * glm::vec4(particle.position, 1);
        particle.velocity = glm::mat3(matrix) * particle.velocity;
    }
    particle.lifetime = particle.remaining = Random(m_lifetime);
    particle.size = Random(m_size);
    particle.rotation = Random(m_rotation);
    particle.spin = Random(m_spin);
    // Rounding may give the upper bound itself, so the index is held at the last colour.
    if (!m_colors.empty())
        particle.color = m_colors[std::min(
            static_cast<std::size_t>(Random(0, static_cast<float>(m_colors.size()))),
            m_colors.size() - 1)];
    // If the age is beyond the lifetime, the particle ends at once and Advance removes it in the
    // same round.
    Move(particle, static_cast<float>(age));
    m_particles.push_back(particle);
}

void ParticleSystem::Move(Particle& particle, float seconds) {
    // Gravity is given in the world. For particles in the object's space it is turned back by the
    // object's rotation, so they still fall the world's way.
    const glm::vec3 pull =
        m_worldSpace ? m_gravity : glm::inverse(GetTransform().GetRotation()) * m_gravity;
    const glm::vec3 from = m_collides ? ToWorld(particle.position) : glm::vec3(0);
    // Half the square of the time makes the path independent of the frame rate: from rest with a
    // pull of -10, one second gives -5, and two halves give -1.25 and -3.75, the same sum.
    particle.position += particle.velocity * seconds + pull * (seconds * seconds / 2);
    particle.velocity += pull * seconds;
    particle.rotation += particle.spin * seconds;
    particle.remaining -= seconds;
    if (!m_collides) return;

    // A ray along the whole way finds a collider that lies between the two places, even if the
    // particle ends beyond it. Without movement there is no direction to cast in.
    const glm::vec3 way = ToWorld(particle.position) - from;
    const float length = glm::length(way);
    if (length == 0) return;
    const RayHit hit = Rays::Cast({from, way / length}, length, m_collisionLayers);
    if (!hit) return;
    // Marks the particle for removal at the end of Advance. Points are gathered by object, so a
    // listener is called once for each object with all its points.
    particle.remaining = 0;
    const Ref<SceneObject> object = &hit.collider->GetObject();
    auto hits = std::find_if(m_hits.begin(), m_hits.end(),
                             [&](const Hits& one) { return one.object == object; });
    if (hits == m_hits.end()) hits = m_hits.insert(hits, {object, {}});
    hits->points.push_back(hit.point);
}

// Covers the time after the last call up to and including `until`, so nothing is emitted twice.
// Without looping it ends at the duration.
void ParticleSystem::Emit(double until) {
    const double from = std::exchange(m_emittedUntil, until);
    const double end = m_loop ? until : std::min<double>(until, m_duration);
    for (const Burst& burst : m_bursts) {
        // Without looping a round is longer than the time there is, so just the first one counts.
        // Looping with duration 2, a burst at 0.5 and the time from 1.9 to 4.6: 0.5 is over, 2.5
        // and 4.5 start with ages 2.1 and 0.1, and 6.5 is still to come.
        const double length = m_loop ? std::max(m_duration, 0.01f) : end + 1;
        for (double round = std::max(0.0, std::floor(from / length));
             round * length + burst.time <= end; ++round)
            if (round * length + burst.time > from)
                for (int i = 0; i < std::min(burst.count, MostParticles); ++i)
                    Start(until - round * length - burst.time);
    }
    // A rate beyond all numbers gives as many as there can be, and in a moment without length none.
    const double rate = std::min(m_rate, std::numeric_limits<float>::max());
    // The fraction is kept for the next frame, or low rates would never emit: a rate of 10 over
    // 0.25 seconds makes 2.5 due, two start and 0.5 remains.
    m_due =
        std::min<double>(m_due + rate * std::max(0.0, end - std::max(from, 0.0)), MostParticles);
    // The oldest come first, spaced by the rate: 2.5 due at 10 a second start with ages 0.15 and
    // 0.05. What has passed since the end of the duration is added.
    for (; m_due >= 1; --m_due) Start((m_due - 1) / m_rate + until - end);
}

void ParticleSystem::Advance() {
    const double now = Clock::Time(), passed = now - std::exchange(m_lastTime, now);
    // Before Emit, since new particles have already been moved by their own age and would
    // otherwise move twice.
    for (Particle& particle : m_particles) Move(particle, static_cast<float>(passed));
    if (m_isPlaying) {
        m_time += passed;
        if (m_time >= 0) Emit(m_time);
        // Decided after Emit, so that the last stretch before the end is still emitted.
        m_isPlaying = m_loop || m_time < m_duration;
    }
    std::erase_if(m_particles, [](const Particle& particle) { return particle.remaining <= 0; });
}

void ParticleSystem::ReportHits() {
    // The list is taken out first, so a listener can't change it during the loop. An object may
    // have been destroyed since it was hit, so each is checked.
    for (const Hits& hits : std::exchange(m_hits, {}))
        if (hits.object) m_collided.Invoke(*hits.object, hits.points);
}

void ParticleSystem::Run() {
    // Advance calls no listeners, so the list of systems stays as it is during this loop.
    for (ParticleSystem* system : Systems()) system->Advance();
    // Who hears of hits may hide or destroy systems.
    std::vector<Ref<ParticleSystem>> hitting;
    for (ParticleSystem* system : Systems())
        if (!system->m_hits.empty()) hitting.push_back(system);
    for (const Ref<ParticleSystem>& system : hitting)
        if (system) system->ReportHits();
}

glm::vec3 ParticleSystem::ToWorld(const glm::vec3& position) const {
    return m_worldSpace ? position : GetTransform().ToWorld(position);
}

float ParticleSystem::WorldSize() const {
    const glm::mat4& matrix = GetTransform().LocalToWorld();
    // Lengths of the X and Y columns are the scales along these axes; the larger one counts, so
    // scales 2 and 3 give 3. Squares stay square under uneven scaling.
    return std::max(glm::length(glm::vec3(matrix[0])), glm::length(glm::vec3(matrix[1])));
}

Bounds ParticleSystem::GetBounds() const {
    Bounds bounds;
    float largest = 0;
    for (const Particle& particle : m_particles) {
        bounds.Add(ToWorld(particle.position));
        largest = std::max(largest, particle.size);
    }
    if (bounds.IsEmpty()) return bounds;
    // A corner lies about 0.71 of the size from a square's middle, so a whole starting size on
    // each side holds it however it is turned.
    const glm::vec3 reach(largest * WorldSize());
    return {bounds.min - reach, bounds.max + reach};
}

// Builds each square from the camera's right and up, so it faces the view whatever the object's
// rotation.
void ParticleSystem::Fill(CanvasBatch& batch, const Camera& camera) {
    const std::shared_ptr<const Material> material = GetSharedMaterial();
    const Transform& view = camera.GetTransform();
    const glm::vec3 right = view.GetRotation() * glm::vec3(1, 0, 0);
    const glm::vec3 up = view.GetRotation() * glm::vec3(0, 1, 0);
    // Halved, because the corners lie one x and one y to either side of the middle.
    const float scale = WorldSize() / 2;
    for (const Particle& particle : m_particles) {
        // 0 at birth and 1 at the end, as the share of the way for both lists.
        const float age = glm::clamp(1 - particle.remaining / particle.lifetime, 0.0f, 1.0f);
        float size = particle.size * scale;
        Color color = particle.color;
        if (!m_sizesOverLife.empty())
            size *= Along(m_sizesOverLife, age,
                          [](float a, float b, float share) { return a + (b - a) * share; });
        if (!m_colorsOverLife.empty())
            color =
                Color(color.Vector() *
                      Along(m_colorsOverLife, age, [](const Color& a, const Color& b, float share) {
                          return a.Lerp(b, share);
                      }).Vector());
        const float turn = glm::radians(particle.rotation);
        // Turns both axes within the view's plane: at 90 degrees x points up and y to the left.
        const glm::vec3 x = (right * std::cos(turn) + up * std::sin(turn)) * size;
        const glm::vec3 y = (up * std::cos(turn) - right * std::sin(turn)) * size;
        const glm::vec3 place = ToWorld(particle.position);
        const Color32 tint(color);
        batch.AddQuad(m_texture, material, std::nullopt,
                      {BatchVertex{place - x - y, {0, 0}, tint},
                       {place - x + y, {0, 1}, tint},
                       {place + x + y, {1, 1}, tint},
                       {place + x - y, {1, 0}, tint}});
    }
}

}  // namespace engine
