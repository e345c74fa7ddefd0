// The target for a fuzzer, which looks for texts that the document tree can't take. With clang:
//   clang++ -std=c++20 -g -O1 -fsanitize=fuzzer,address,undefined -Isource
//       tests/data/DocumentFuzz.cpp source/core/document/{DataElement,DataValues,NumberText}.cpp
//       source/engine/object/{DateText,Types}.cpp -lfmt
// What it finds is mended and goes to the texts of DocumentFuzzTest.cpp.
#include <cstdint>
#include <cstdlib>

#include "core/document/DataElement.h"

using game::DataElement;

namespace {

void ReadAll(const DataElement& element) {
    for (const auto convert :
         {+[](const DataElement& e) { e.ToInt(); }, +[](const DataElement& e) { e.ToFloat(); },
          +[](const DataElement& e) { e.ToBool(); }}) {
        try {
            convert(element);
        } catch (const game::DataError&) {
        }
    }
    for (const auto& [key, value] : element.GetDataPairs()) ReadAll(value);
    for (const DataElement& item : element.GetItems()) ReadAll(item);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
    DataElement root = DataElement::Object();
    try {
        root.Set("", DataElement::Parse({reinterpret_cast<const char*>(data), size}));
    } catch (const game::DataError&) {
        return 0;
    }
    ReadAll(root);
    // What was written reads back as the same, and is written the same again.
    const std::string text = root.ToString();
    DataElement again = DataElement::Parse(text);
    again.Remove("none");
    if (again.ToString() != text) std::abort();
    return 0;
}
