/*
 * Switches off objects of the level and, if so configured, switches them on again. Hide gathers
 * its matches in m_hidden and deactivates that list; ShowAgain walks the same list, so it touches
 * nothing that Hide didn't find.
 */
#include "presentation/scenes/ObjectHider.h"

#include "core/logging/CoreLogger.h"
#include "core/logging/ModuleLog.h"
#include "engine/object/World.h"

namespace game {

static const ModuleLog Log(LoggerModules::SceneManager);

void ObjectHider::Describe(Fields& fields) {
    Component::Describe(fields);
    fields("deactivateByName", deactivateByName);
    fields("deactivateByTag", deactivateByTag);
    fields("deactivate", deactivate);
    fields("reactivate", reactivate);
}

void ObjectHider::Hide() {
    if (!deactivate) return;
    // A name adds at most one object, a tag all that World finds for it.
    for (const std::string& name : deactivateByName)
        if (const Ref<SceneObject> found = World::Find(name)) m_hidden.push_back(found);
    for (const std::string& tag : deactivateByTag)
        for (const Ref<SceneObject>& found : World::FindAllByTag(tag)) m_hidden.push_back(found);
    for (const Ref<SceneObject>& object : m_hidden) {
        Log.Info("SceneLoader deactivating {}", object->GetName());
        object->SetActive(false);
    }
}

void ObjectHider::ShowAgain() {
    if (!reactivate) return;
    for (const Ref<SceneObject>& object : m_hidden) {
        // An object may have been destroyed since it was hidden.
        if (!object) continue;
        Log.Info("SceneLoader reactivating {}", object->GetName());
        object->SetActive(true);
    }
    m_hidden.clear();
}

}  // namespace game
