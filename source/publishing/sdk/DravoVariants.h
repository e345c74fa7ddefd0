#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/object/Ref.h"
#include "publishing/sdk/IDravoServiceManager.h"

// The one form of the SDK's services, which differ from platform to platform. A service is a facade
// that picks its variant when it is made and passes calls on:
//
//   class DravoBannersService : public DravoFacade<IDravoBanners> {
//   public:
//       explicit DravoBannersService(const Ref<IDravoServiceManager>& manager)
//           : DravoFacade(MakeVariant<AndroidDravoBannersService, IphoneDravoBannersService,
//                                     EngineEditorDravoBannersService>(manager,
//                                                                      "DravoBannersService")) {}
//       void Hide() override { _impl->Hide(); }
//
// Its Android variant works through an object of the SDK's Java side:
//
//   class AndroidDravoBannersService : public AndroidDravoService<IDravoBanners> {
//   public:
//       explicit AndroidDravoBannersService(const Ref<IDravoServiceManager>& manager)
//           : AndroidDravoService(manager, "getBanners") {}
//       void Hide() override { Ask("hide"); }
namespace game {

enum class DravoPlatform { Android, Iphone, Editor, None };
// None for a desktop player, which has no publishing SDK.
DravoPlatform RunningDravoPlatform();
[[noreturn]] void ThrowUnsupported(std::string_view service);

// Variants take the platform's part of the wrapper, or nothing. Raises an error that names the
// service where the platform has none.
template <class Android, class Iphone, class Editor>
Owned<Object> MakeVariant(const Ref<IDravoServiceManager>& manager, std::string_view service) {
    const auto make = [&]<class T>(std::type_identity<T>) -> Owned<Object> {
        if constexpr (std::is_constructible_v<T, Ref<IDravoServiceManager>>)
            return MakeOwned<T>(manager->GetImplementation());
        else
            return MakeOwned<T>();
    };
    switch (RunningDravoPlatform()) {
        case DravoPlatform::Android:
            return make(std::type_identity<Android>());
        case DravoPlatform::Iphone:
            return make(std::type_identity<Iphone>());
        case DravoPlatform::Editor:
            return make(std::type_identity<Editor>());
        case DravoPlatform::None:
            break;
    }
    ThrowUnsupported(service);
}

// The base of the facades. It owns the variant and passes on what all services have.
template <class Service>
class DravoFacade : public Object, public Service {
public:
    void dravoStartedEvent() override { _impl->dravoStartedEvent(); }

protected:
    explicit DravoFacade(Owned<Object> variant)
        : m_variant(std::move(variant)), _impl(dynamic_cast<Service*>(m_variant.get())) {}

private:
    Owned<Object> m_variant;

protected:
    Ref<Service> _impl;
};

// Makes a delegate of that Java class and hands it to the SDK through the named operation of its
// class; false, and logged, when the device lacks it.
bool RegisterDravoDelegate(IDravoServiceManager& manager, const std::string& delegateClass,
                           const std::string& operation);

// An object that the SDK's Java side gives for a service: fetched once, and again after a failure.
class DravoJavaObject {
public:
    // The getter is an operation of the SDK's Java service manager.
    DravoJavaObject(Ref<IDravoServiceManager> manager, std::string getter)
        : m_manager(std::move(manager)), m_getter(std::move(getter)) {}
    // None while the SDK has not started or doesn't give it.
    const JavaObject& Get();

private:
    Ref<IDravoServiceManager> m_manager;
    std::string m_getter;
    JavaObject m_object;
};

// The base of the Android variants.
template <class Service>
class AndroidDravoService : public Object, public Service, public IDravoAndroidService {
public:
    void dravoStartedEvent() override { m_object.Get(); }
    JavaObject GetEngineJavaObject() override { return m_object.Get(); }

protected:
    AndroidDravoService(const Ref<IDravoServiceManager>& manager, std::string getter)
        : _sm(manager), m_object(manager, std::move(getter)) {}

    // What the SDK's object answers; without it 0, false or nothing. Raises what Java throws.
    template <class R = void, class... A>
    R Ask(const std::string& method, A&&... arguments) {
        const JavaObject& object = m_object.Get();
        if (!object) return R();
        return object.Call<R>(method, std::forward<A>(arguments)...);
    }
    Ref<IDravoServiceManager> _sm;

private:
    DravoJavaObject m_object;
};

}  // namespace game
