/*
 * Picks the platform's variant and links services to the SDK's Java objects. Those objects are
 * fetched lazily through the service manager, so a service may be built before the SDK has
 * started.
 */
#include "publishing/sdk/DravoVariants.h"

#include <stdexcept>

#include "engine/device/Application.h"
#include "engine/device/Console.h"

namespace game {

DravoPlatform RunningDravoPlatform() {
    const ApplicationFacts& facts = Application::Facts();
    // Tested before the platform, so the editor wins whatever platform the facts name.
    if (facts.isEditor) return DravoPlatform::Editor;
    if (facts.platform == Platform::Android) return DravoPlatform::Android;
    return facts.platform == Platform::IOS ? DravoPlatform::Iphone : DravoPlatform::None;
}

void ThrowUnsupported(std::string_view service) {
    throw std::runtime_error(fmt::format("Platform not supported for {}.", service));
}

const JavaObject& DravoJavaObject::Get() {
    const Ref<IDravoAndroidService> sdk = m_manager.As<IDravoAndroidService>();
    // A kept object is returned at once; a manager without a Java side gives none.
    if (m_object || !sdk) return m_object;
    if (const JavaObject services = sdk->GetEngineJavaObject())
        Guarded("fetching a Java object of the publishing SDK with " + m_getter,
                [&] { m_object = services.Call<JavaObject>(m_getter); });
    return m_object;
}

bool RegisterDravoDelegate(IDravoServiceManager& manager, const std::string& delegateClass,
                           const std::string& operation) {
    const JavaObject delegate = JavaObject::New(delegateClass);
    if (!delegate) {
        Console::Log(delegateClass + " NULL");
        return false;
    }
    // Not guarded, so what Java throws here reaches the caller.
    manager.JavaClass().Call(operation, delegate);
    return true;
}

}  // namespace game
