/*
 * Keeps inactive copies of templates or objects for reuse, so that not every request has to make a
 * new one. Allocate takes a parked copy or makes one, and Release parks it again. One list holds
 * the parked copies by source, another records which copy came from which source, and a dictionary
 * remembers the templates loaded by path. Release depends on the record: without it a copy can't
 * find its way back.
 */
#include "presentation/modals/ObjectPool.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/logging/CoreLogger.h"
#include "engine/device/Console.h"
#include "engine/object/Template.h"
#include "kernel/boot/GameApplication.h"

namespace game {

void ObjectPool::AddToPool(const ObjectSource& source, int count) {
    if (!IsThere(source)) return;
    for (int i = 0; i < count; ++i) {
        // Recorded as allocated first, because Release parks only what it finds there and would
        // destroy the new copy otherwise.
        const Ref<SceneObject> instance = &Instantiate(source, &GetTransform());
        _allocatedDictionary.push_back({instance, source});
        Release(instance);
    }
}

void ObjectPool::AddToPool(const std::string& templatePath, int count) {
    // Forgets the known template, so that Load asks the asset manager again.
    _prefabPathDictionary.erase(templatePath);
    AddToPool(Load(templatePath), count);
}

// The pointer leads into the vector and is good only until a source is added or removed.
ObjectPool::Parked* ObjectPool::Find(const ObjectSource& source) {
    const auto found = std::find_if(_poolDictionary.begin(), _poolDictionary.end(),
                                    [&](const Parked& parked) { return parked.source == source; });
    return found == _poolDictionary.end() ? nullptr : &*found;
}

ObjectPool::Parked& ObjectPool::FindOrAdd(const ObjectSource& source) {
    Parked* parked = Find(source);
    return parked ? *parked : _poolDictionary.emplace_back(Parked{source, {}});
}

// Tells whether the source has an entry, not whether a copy is free: the entry stays when its last
// parked copy is handed out.
bool ObjectPool::IsInPool(const ObjectSource& source) const {
    return IsThere(source) &&
           std::any_of(_poolDictionary.begin(), _poolDictionary.end(),
                       [&](const Parked& parked) { return parked.source == source; });
}

bool ObjectPool::IsInPool(const std::string& templatePath) const {
    const auto found = _prefabPathDictionary.find(templatePath);
    return found != _prefabPathDictionary.end() && IsInPool(found->second);
}

// Only a success is remembered, so a path that failed is tried again, and logged again if it still
// fails, at the next call.
ObjectSource ObjectPool::Load(const std::string& templatePath) {
    if (const auto known = _prefabPathDictionary.find(templatePath);
        known != _prefabPathDictionary.end())
        return known->second;
    const Ref<IAssetManager> assets =
        GameApplication::Exists() ? GameApplication::Instance()->AssetManager() : nullptr;
    const auto loaded = assets ? assets->GetResource<Template>(templatePath) : nullptr;
    if (loaded)
        _prefabPathDictionary[templatePath] = loaded;
    else
        CoreLogger::LogError("ObjectPool", "there is no template " + templatePath);
    return loaded;
}

Ref<SceneObject> ObjectPool::Allocate(const std::string& templatePath) {
    return Allocate(Load(templatePath));
}

// A parked copy may have been destroyed by others.
Ref<SceneObject> ObjectPool::TakeParked(const ObjectSource& source) {
    auto& instances = FindOrAdd(source).instances;
    std::erase(instances, nullptr);
    if (instances.empty()) return nullptr;
    // The one parked longest goes first, as Release adds at the end.
    const Ref<SceneObject> first = instances.front();
    instances.erase(instances.begin());
    return first;
}

Ref<SceneObject> ObjectPool::HandOut(const ObjectSource& source, const Ref<SceneObject>& instance) {
    // Drops the records of copies that were destroyed without being released, which would
    // otherwise pile up.
    std::erase_if(_allocatedDictionary, [](const Allocated& one) { return !one.instance; });
    _allocatedDictionary.push_back({instance, source});
    instance->SetActive(true);
    return instance;
}

// After AddToPool with a count of 2, the first two calls take the parked copies and the third
// makes a new one. That one is parked as well when released, so the pool grows to the largest
// number in use at once.
Ref<SceneObject> ObjectPool::Allocate(const ObjectSource& source) {
    if (!IsThere(source)) return nullptr;
    Ref<SceneObject> instance = TakeParked(source);
    if (!instance) instance = &Instantiate(source, &GetTransform());
    return HandOut(source, instance);
}

// The copy gets its place before HandOut activates it, so a parked one doesn't wake up where it
// was last used.
Ref<SceneObject> ObjectPool::Allocate(const ObjectSource& source, const glm::vec3& position,
                                      const glm::quat& rotation) {
    if (!IsThere(source)) return nullptr;
    Ref<SceneObject> instance = TakeParked(source);
    if (instance) {
        instance->GetTransform().SetPosition(position);
        instance->GetTransform().SetRotation(rotation);
    } else {
        instance = &Instantiate(source, &GetTransform());
        instance->GetTransform().SetLocalPosition(position);
        instance->GetTransform().SetLocalRotation(rotation);
    }
    return HandOut(source, instance);
}

bool ObjectPool::IsInstanceAllocated(const Ref<SceneObject>& instance) const {
    return instance && std::any_of(_allocatedDictionary.begin(), _allocatedDictionary.end(),
                                   [&](const Allocated& one) { return one.instance == instance; });
}

// Release a copy once only: one that isn't recorded as allocated, which includes one already
// parked, is destroyed.
void ObjectPool::Release(const Ref<SceneObject>& instance) {
    if (!instance) return;
    const auto found = std::find_if(_allocatedDictionary.begin(), _allocatedDictionary.end(),
                                    [&](const Allocated& one) { return one.instance == instance; });
    if (found == _allocatedDictionary.end()) return instance->Destroy();
    // Copied, since erasing the record ends the one it is read from.
    const ObjectSource source = found->source;
    _allocatedDictionary.erase(found);
    instance->SetActive(false);
    instance->GetTransform().SetParent(&GetTransform(), false);
    FindOrAdd(source).instances.push_back(instance);
}

void ObjectPool::RemoveFromPool(const std::string& templatePath) {
    const auto found = _prefabPathDictionary.find(templatePath);
    // Passes a copy of the source, because the other overload erases the dictionary entry it comes
    // from.
    if (found != _prefabPathDictionary.end()) RemoveFromPool(ObjectSource(found->second));
}

// Destroys the parked copies only. Those in use live on, but their records are gone, so a later
// Release destroys them instead of parking them.
void ObjectPool::RemoveFromPool(const ObjectSource& source) {
    std::erase_if(_allocatedDictionary, [&](const Allocated& one) { return one.source == source; });
    std::erase_if(_prefabPathDictionary, [&](const auto& path) { return path.second == source; });
    Parked* parked = Find(source);
    if (!parked) return;
    // The copies are moved out and the entry is erased before anything is destroyed, so code that
    // runs during Destroy and calls the pool finds no half-removed entry.
    const auto instances = std::move(parked->instances);
    _poolDictionary.erase(_poolDictionary.begin() + (parked - _poolDictionary.data()));
    for (const Ref<SceneObject>& instance : instances)
        if (instance) instance->Destroy();
}

// Unlike RemoveFromPool, this destroys the copies in use too, the last one handed out first. The
// lists are emptied beforehand, so the loops run over their own data whatever Destroy sets off.
void ObjectPool::RemoveFromPoolAll() {
    const auto pools = std::exchange(_poolDictionary, {});
    const auto allocated = std::exchange(_allocatedDictionary, {});
    _prefabPathDictionary.clear();
    for (const Parked& parked : pools)
        for (const Ref<SceneObject>& instance : parked.instances)
            if (instance) instance->Destroy();
    for (auto one = allocated.rbegin(); one != allocated.rend(); ++one)
        if (one->instance) one->instance->Destroy();
}

// The number after each source counts its parked copies, not those in use.
void ObjectPool::DebugPrint() const {
    Console::Log("============DebugPrint");
    for (const Parked& parked : _poolDictionary)
        Console::Log(
            fmt::format("========={} {}", NameOfSource(parked.source), parked.instances.size()));
}

}  // namespace game
