/*
 * Searches the rows in order, so of two with the same key and language the first wins; the
 * language is asked during the search, and a change of it needs no rebuilding here.
 */
#include "data/models/TextConfigModel.h"

namespace game {

void TextConfigData::Describe(Fields& fields) {
    fields("id", id);
    fields("key", key);
    fields("value", value);
    fields("lang", lang);
}

std::string TextConfigData::ToLogString() const {
    return fmt::format("TextConfigData: Id:{}, Key: {}, Value: {}, Lang:{}", id, key, value, lang);
}

std::string TextConfigModel::GetText(const std::string& key) const {
    for (const TextConfigData& text : _configs)
        if (text.key == key && text.lang == settings->Language()) return text.value;
    return key;
}

}  // namespace game
