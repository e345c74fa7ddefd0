#include "publishing/sdk/DravoSerializedData.h"

#include "core/document/JsonText.h"
#include "engine/device/Console.h"
#include "engine/device/Guard.h"
#include "engine/resource/Resources.h"

namespace game {
namespace {

std::shared_ptr<const DravoSerializedData> instance;

}  // namespace

std::shared_ptr<const DravoSerializedData> DravoSerializedData::Instance() {
    if (instance) return instance;
    const auto text = Resources::Load<TextResource>("DravoSerializedData");
    if (!text) return nullptr;
    Guarded("reading DravoSerializedData", [&] {
        auto read = std::make_shared<DravoSerializedData>();
        const std::string problems = FromJson(text->GetText(), *read);
        if (!problems.empty()) Console::Error("DravoSerializedData: " + problems);
        instance = std::move(read);
    });
    return instance;
}

void DravoSerializedData::Reset() {
    instance.reset();
}

void DravoSerializedData::Describe(Fields& fields) {
    fields("engineVersion", engineVersion);
    fields("productName", productName);
    fields("bundleIdentifier", bundleIdentifier);
    fields("bundleVersion", bundleVersion);
    fields("androidBundleVersionCode", androidBundleVersionCode);
    fields("dravoVersion", dravoVersion);
    fields("buildTime", buildTime);
    fields("engineScriptingBackend", engineScriptingBackend);
}

std::string DravoSerializedData::ToString() const {
    return fmt::format("{} {} {} {} {} {} {} {}", engineVersion, productName, bundleIdentifier,
                       bundleVersion, androidBundleVersionCode, buildTime, engineScriptingBackend,
                       dravoVersion);
}

}  // namespace game
