/*
 * Turns points of the screen into places before its own camera and plays the tools' particles
 * there. Tools reach it through SpaData, where it enters itself on its first frame. Steam and
 * perfume can be asked for again and again while a tool is held: they follow the place and are
 * started only when not yet running.
 */
#include "beauty/spa/SpaParticleControl.h"

#include "beauty/spa/SpaData.h"

namespace game {

void SpaParticleControl::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("m_pimple", m_pimple);
    fields("m_Steam", m_Steam);
    fields("m_Perfume", m_Perfume);
}

void SpaParticleControl::OnFirstFrame() {
    SpaData::Instance().m_Particle = this;
    m_Camera = GetComponent<Camera>();
}

void SpaParticleControl::Place(ParticleSystem& particles, const glm::vec2& place,
                               float depth) const {
    particles.GetTransform().SetPosition(m_Camera->ScreenToWorld({place, depth}));
}

void SpaParticleControl::ShowPimple(const glm::vec2& place) {
    Place(*m_pimple, place, 3.2f);
    m_pimple->Play();
}

void SpaParticleControl::ShowSteam(const glm::vec2& place) {
    Place(*m_Steam, place, 1);
    // The first call finds false and starts the steam; later ones just move it, until HideSteam
    // clears the flag.
    if (!std::exchange(InShowSteam, true)) m_Steam->Play();
}

void SpaParticleControl::HideSteam() {
    m_Steam->Stop();
    InShowSteam = false;
}

void SpaParticleControl::ShowPerfume(const glm::vec2& place) {
    Place(*m_Perfume, place, 1);
    if (!m_Perfume->IsPlaying()) m_Perfume->Play();
}

void SpaParticleControl::HidePerfume() {
    m_Perfume->Stop();
}

}  // namespace game
