#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/object/Event.h"
#include "engine/render/Renderer.h"

namespace engine {

class Texture;

// One of many small pictures, in the space of its system.
struct Particle {
    glm::vec3 position{0};
    glm::vec3 velocity{0};  // a second
    float lifetime = 1;     // from its start
    float remaining = 1;    // of that; it goes when nothing is left
    float size = 1;
    float rotation = 0;  // in degrees
    float spin = 0;      // degrees a second
    Color color;
};

// Where particles start and which way they fly.
enum class ParticleShape {
    Cone,    // from a disc, along the object's Y, spreading by the angle
    Sphere,  // from within a ball, outwards
    Circle,  // from within a disc in X and Y, outwards
    Box,     // from within a box, along the object's Y
};

// Small pictures that start, fly, change and go: stars, petals, water, steam. It runs on the game's
// clock. A system does everything together with those below it.
class ParticleSystem : public BatchRenderer {
public:
    void Describe(Fields& fields) override;
    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    // Begins to give out particles; while it does, nothing changes.
    void Play();
    // Gives out no more; those that are there live on.
    void Stop();
    // Takes away those that are there.
    void Clear();
    bool IsPlaying() const { return m_isPlaying; }
    // There are particles or may still come.
    bool IsAlive() const;

    const std::vector<Particle>& GetParticles() const { return m_particles; }
    // For code that moves them itself.
    void SetParticles(std::vector<Particle> particles);

    // Particles have hit an object in this frame, at these points of the world. They end there.
    Event<SceneObject&, const std::vector<glm::vec3>&>& Collided() { return m_collided; }

    Bounds GetBounds() const override;
    void Fill(CanvasBatch& batch, const Camera& camera) override;

    // The frame loop's step.
    static void Run();

private:
    struct Burst {
        float time = 0;
        int count = 10;
        void Describe(Fields& fields);
    };

    template <class F>
    void Each(F&& work) const;
    void Advance();
    // What is due until a time since it began to play.
    void Emit(double until);
    void Start(double age);
    void Move(Particle& particle, float seconds);
    void ReportHits();
    glm::vec3 ToWorld(const glm::vec3& position) const;
    // How large a particle of size 1 is in the world.
    float WorldSize() const;

    // Settings. What has two numbers is drawn between them for each particle.
    float m_duration = 1, m_startDelay = 0;
    bool m_loop = false, m_playOnAwake = true;
    float m_rate = 0;  // particles a second
    std::vector<Burst> m_bursts;
    ParticleShape m_shape = ParticleShape::Cone;
    float m_radius = 0, m_angle = 0;
    glm::vec3 m_boxSize{1};
    glm::vec2 m_lifetime{1}, m_speed{1}, m_size{1}, m_rotation{0}, m_spin{0};
    glm::vec3 m_gravity{0};       // of the world, in units of the particles' space
    std::vector<Color> m_colors;  // each particle gets one
    // What it is multiplied by in the course of its life, at equal distances.
    std::vector<Color> m_colorsOverLife;
    std::vector<float> m_sizesOverLife;
    // Particles that have started don't follow the object.
    bool m_worldSpace = false;
    bool m_collides = false;
    std::uint32_t m_collisionLayers = 0xFFFFFFFF;  // one bit for each
    // Without a material of its own.
    std::shared_ptr<Texture> m_texture;
    bool m_additive = false;

    std::vector<Particle> m_particles;
    bool m_isPlaying = false;
    double m_lastTime = 0;
    double m_time = 0;          // since it began to play, after the delay
    double m_emittedUntil = 0;  // of that
    double m_due = 0;           // the part of a particle that the rate has left over
    struct Hits {
        Ref<SceneObject> object;
        std::vector<glm::vec3> points;
    };
    std::vector<Hits> m_hits;
    Event<SceneObject&, const std::vector<glm::vec3>&> m_collided;
};

}  // namespace engine
