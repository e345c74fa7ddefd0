/*
 * Names the fields of a configuration row and its bindings to a visitor, and puts both into text
 * for the log.
 */
#include "data/models/VESKConfigData.h"

#include "core/utilities/ICollectionExtensions.h"

namespace game {

void BindingData::Describe(Fields& fields) {
    fields("Bind", Bind);
    fields("To", To);
    fields("Options", Options);
}

std::string BindingData::ToString() const {
    // Doubled braces come out as single ones.
    return fmt::format("{{ Bind:{}, To:{}, Options:{} }}", Bind, To,
                       ICollectionExtensions::ArrayString(Options));
}

void VESKConfigData::Describe(Fields& fields) {
    fields("id", id);
    fields("bindings", bindings);
}

// The id is left out of this text.
std::string VESKConfigData::ToLogString() const {
    return "VeskConfigData: Bindings:" + ICollectionExtensions::ArrayString(bindings);
}

}  // namespace game
