#pragma once

#include <memory>
#include <string>

#include "engine/object/SceneObject.h"
#include "kernel/services/IAssetManager.h"
#include "kernel/services/IModalityManager.h"
#include "presentation/modals/AppModalView.h"
#include "presentation/modals/IModalDataReceiver.h"
#include "presentation/modals/ObjectPool.h"

namespace game {

// A modal whose view is made from a template, or is an object that is there already. Make it with
// std::make_shared and give it to the modality manager, which does everything else.
class AppModalHandle : public IModalHandle, public std::enable_shared_from_this<AppModalHandle> {
public:
    explicit AppModalHandle(const std::string& templatePath,
                            IModalMaskType maskType = IModalMaskType::Masked);
    // The object itself is shown, below the modals' canvas, and later returned to where it was.
    explicit AppModalHandle(Ref<SceneObject> object);

    Event<ModalHandlePtr>& CloseCompleteEvent() override { return m_closeComplete; }
    Event<>& OpenHandlerEvent() override { return m_openHandler; }
    Event<>& CloseHandlerEvent() override { return m_closeHandler; }
    IModalMaskType MaskType() const override { return m_maskType; }
    void SetMaskType(IModalMaskType maskType) override { m_maskType = maskType; }
    Ref<SceneObject> Parent() const override { return m_parent; }
    void SetParent(Ref<SceneObject> parent) override { m_parent = std::move(parent); }
    // The template's, once it is loaded, or the object's.
    std::string Name() const override { return NameOfSource(prefab); }

    void Open() override;
    void Close() override;
    void MoveToBackground() override;
    void RetunToForeground() override;
    // Ends the view, or gives it back to where it came from.
    void Destroy() override;

    // None before Open and after Destroy.
    Ref<game::AppModalView> AppModalView() const { return _view; }
    // For whoever wants to tell handles apart.
    const std::string& Id() const { return _id; }
    void SetId(std::string id) { _id = std::move(id); }

protected:
    virtual void HandOverData(SceneObject&) {}

private:
    void Init();
    bool IsUsingExistingSceneObject() const {
        return std::holds_alternative<Ref<SceneObject>>(prefab);
    }
    bool IsCached() const;
    Ref<game::AppModalView> GetViewFromCache();
    Ref<game::AppModalView> CreateView();
    Ref<game::AppModalView> FindView(SceneObject& object, std::string_view problem);
    void OnViewClosed();

    Event<ModalHandlePtr> m_closeComplete;
    Event<> m_openHandler, m_closeHandler;
    std::string prefabPath;
    ObjectSource prefab;
    IModalMaskType m_maskType = IModalMaskType::Masked;
    Ref<SceneObject> m_parent;
    Ref<SceneObject> originParent;  // of an object that is shown itself
    Ref<game::AppModalView> _view;
    Ref<IAssetManager> _assetManager;
    std::string _id;
    Ref<ObjectPool> _objectPool;
    Handler<> m_onViewClosed;
};

// The same with data for a component of the view.
template <class T>
class AppModalHandleOf : public AppModalHandle {
public:
    AppModalHandleOf(const std::string& templatePath, T data)
        : AppModalHandle(templatePath), Data(std::move(data)) {}
    AppModalHandleOf(Ref<SceneObject> object, T data)
        : AppModalHandle(std::move(object)), Data(std::move(data)) {}

    T Data;

protected:
    void HandOverData(SceneObject& view) override {
        if (const auto receiver = view.GetComponent<IModalDataReceiver<T>>())
            receiver->SetData(Data);
    }
};

}  // namespace game
