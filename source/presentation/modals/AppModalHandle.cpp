/*
 * Takes one modal view from its opening to its end. Open gets the view from the object pool, from
 * an existing scene object or from a template, listens for its close, hands it its data and opens
 * it. The view's close event leads to OnViewClosed, which tells the listeners; Destroy lets go of
 * the view and disposes of its object. The handle must be owned by a shared pointer before Open is
 * called, because Open uses shared_from_this.
 */
#include "presentation/modals/AppModalHandle.h"

#include <fmt/format.h>

#include "engine/device/Console.h"
#include "engine/object/Template.h"
#include "kernel/boot/GameApplication.h"

namespace game {
namespace {

void LogError(const std::string& message) {
    TaggedLogger().LogError("AppModalHandle", message);
}

}  // namespace

AppModalHandle::AppModalHandle(const std::string& templatePath, IModalMaskType maskType)
    : prefabPath(templatePath), m_maskType(maskType) {
    Init();
}

AppModalHandle::AppModalHandle(Ref<SceneObject> object) : prefab(std::move(object)) {
    Init();
}

void AppModalHandle::Init() {
    // Without an application there is neither pool nor asset manager: nothing counts as cached,
    // and a path can't be opened.
    if (!GameApplication::Exists()) return;
    const Ref<IGameApplication> kernel = GameApplication::Instance();
    _assetManager = kernel->AssetManager();
    _objectPool = kernel->GetComponent<ObjectPool>();
}

bool AppModalHandle::IsCached() const {
    if (!_objectPool) return false;
    // GetViewFromCache chooses between prefab and path in the same way, so what is found here can
    // be allocated there.
    return IsThere(prefab) ? _objectPool->IsInPool(prefab) : _objectPool->IsInPool(prefabPath);
}

void AppModalHandle::Open() {
    if (_view) return;
    const auto self = shared_from_this();  // a listener may let go of it
    _view = IsCached() ? GetViewFromCache() : CreateView();
    // A failed opening still reports completion, so that nobody waits for a close that can't come.
    // The close handler isn't called.
    if (!_view) return m_closeComplete.Invoke(self);

    // From here on the view may close at any moment, and _view is none then.
    m_onViewClosed = Handler<>([weak = weak_from_this()] {
        // Held weakly, since the view may outlive the handle; its close then has no effect here.
        if (const auto handle = weak.lock()) handle->OnViewClosed();
    });
    // Added before the data is handed over, so that a close during that step or the open handler
    // isn't missed.
    _view->CloseCompleteEvent().Add(m_onViewClosed);
    Guarded("handing data to a modal", [this] { HandOverData(_view->GetObject()); });
    if (_view) m_openHandler.Invoke();
    if (_view) _view->Open();
}

Ref<game::AppModalView> AppModalHandle::CreateView() {
    Transform* parent = m_parent ? &m_parent->GetTransform() : nullptr;
    if (IsUsingExistingSceneObject()) {
        const Ref<SceneObject> object = std::get<Ref<SceneObject>>(prefab);
        if (!object) {
            LogError("Open: the object to show is gone");
            return nullptr;
        }
        Transform& place = object->GetTransform();
        // Read before SetParent changes it, because Destroy puts the object back there.
        originParent = place.GetParent() ? &place.GetParent()->GetObject() : nullptr;
        if (parent) place.SetParent(parent, false);
        return FindView(*object, "Open {} does not contain AppModalBase component");
    }
    const auto source =
        _assetManager ? _assetManager->GetResource<Template>(prefabPath, true) : nullptr;
    if (!source) {
        LogError("Open prefab " + prefabPath + " not found");
        return nullptr;
    }
    // Kept because IsCached and GetViewFromCache look at prefab first and use the path only as a
    // fallback.
    prefab = source;
    return FindView(Instantiate(prefab, parent), "Open {} does not contain AppModalBase component");
}

// Counts on IsCached having just been true, as Open makes sure.
Ref<game::AppModalView> AppModalHandle::GetViewFromCache() {
    const Ref<SceneObject> object =
        IsThere(prefab) ? _objectPool->Allocate(prefab) : _objectPool->Allocate(prefabPath);
    Transform& place = object->GetTransform();
    if (m_parent && place.GetParent() != &m_parent->GetTransform())
        place.SetParent(&m_parent->GetTransform(), false);
    return FindView(*object, "GetViewFromCache {} dous not contain AppModalBase component");
}

// An object that can't be shown is ended.
Ref<game::AppModalView> AppModalHandle::FindView(SceneObject& object, std::string_view problem) {
    const auto view = object.GetComponent<game::AppModalView>();
    if (view) return view;
    // The text comes in as a parameter, so fmt can't check it while compiling; its {} becomes the
    // object's name.
    LogError(fmt::format(fmt::runtime(problem), object.GetName()));
    object.Destroy();
    return nullptr;
}

void AppModalHandle::OnViewClosed() {
    m_closeHandler.Invoke();
    // The lambda in Open holds a strong pointer during this call, so the handle stays alive even
    // if a listener lets go of it.
    m_closeComplete.Invoke(shared_from_this());
}

void AppModalHandle::Close() {
    // Only asks the view to close; the listeners hear of it when the view's close event arrives.
    if (_view) _view->Close();
}

void AppModalHandle::MoveToBackground() {
    if (_view) _view->MoveToBackground();
}

void AppModalHandle::RetunToForeground() {
    if (_view) _view->RetunToForeground();
}

void AppModalHandle::Destroy() {
    // Emptied first, so that a second call, even one made from inside this one, returns at once.
    const Ref<game::AppModalView> view = std::exchange(_view, nullptr);
    if (!view) return;
    // The object may live on in the pool or under its old parent, and its later closes must not
    // reach this handle.
    view->CloseCompleteEvent().Remove(m_onViewClosed);
    SceneObject& object = view->GetObject();
    // The pool comes first, for instances it has given out. Other objects go back to the parent
    // noted in CreateView, and those without one are ended.
    if (_objectPool && _objectPool->IsInstanceAllocated(&object))
        _objectPool->Release(&object);
    else if (originParent)
        object.GetTransform().SetParent(&originParent->GetTransform(), false);
    else
        object.Destroy();
}

}  // namespace game
