/*
 * Holds JSON documents as trees of shared nodes, reads them from text and writes them back. Parse
 * feeds the reader's tokens to JsonKitParser, which hangs each value into the container opened
 * last; Write walks the finished tree recursively. A DataElement is only a pointer to its node, so
 * a change through one copy shows in the others. What a node holds is found out through AsScalar,
 * AsObject and AsArray, which give null for a different content. Changing a container calls
 * Changed, so that ToString builds its stored text anew.
 */
#include "core/document/DataElement.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <ostream>

#include "core/document/NumberText.h"
#include "engine/object/Enums.h"
#include "engine/object/Types.h"

namespace game {
namespace {

// Nobody writes documents like that; whoever does wants to exhaust the stack or the time.
constexpr std::size_t DeepestNesting = 50;
// Keys of one object: the 10000th is still taken, the next raises DataError. Repeated keys count
// once, and arrays have no such limit.
constexpr std::size_t WidestObject = 10000;

// Joins lambdas into one overload set for std::visit. A lambda for the exact type wins over a
// const auto& one, which therefore takes whatever the others leave.
template <class... F>
struct Cases : F... {
    using F::operator()...;
};
template <class... F>
Cases(F...) -> Cases<F...>;

void WriteQuoted(std::string& text, std::string_view value) {
    text += '"';
    for (const char c : value) {
        if (static_cast<unsigned char>(c) < 0x20) {
            text += fmt::format("\\u{:04x}", static_cast<int>(c));
            continue;
        }
        if (c == '"' || c == '\\') text += '\\';
        text += c;
    }
    text += '"';
}

}  // namespace

// What all copies of an element share. Nothing is the content of Null() alone; the empty element
// has no node at all. The const members can still store text here, as the constness of an element
// doesn't reach through its pointer.
struct DataElement::Node {
    struct Nothing {};
    using Map = DefaultingDictionary<std::string, DataElement>;

    std::variant<Nothing, Scalar, Items, Map> value;
    std::string _json = {};
    bool _isSynced = false;  // _json is the node's current text
};

// Builds the tree from the reader's tokens.
class DataElement::JsonKitParser : public nlohmann::json::json_sax_t {
public:
    const DataElement& Root() const { return m_root; }

    bool null() override { return Take(DataElement()); }
    bool boolean(bool value) override { return Take(value); }
    bool number_integer(number_integer_t value) override { return Take(value); }
    bool number_unsigned(number_unsigned_t value) override { return Take(value); }
    // A whole number beyond 64 bits, such as 18446744073709551616, keeps all its digits as a
    // Decimal; 1.5 and 1e3 become doubles.
    bool number_float(number_float_t value, const string_t& text) override {
        // Whole numbers come here too when they are too long for the reader.
        if (text.find_first_of(".eE") == text.npos) return Take(Decimal(text));
        return Take(value);
    }
    bool string(string_t& value) override { return Take(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_object(std::size_t) override { return Open(Object()); }
    bool start_array(std::size_t) override { return Open(Array()); }
    bool key(string_t& value) override {
        m_open.back().key = std::move(value);
        return true;
    }
    bool end_object() override { return Close(); }
    bool end_array() override { return Close(); }
    bool parse_error(std::size_t, const std::string&,
                     const nlohmann::json::exception& error) override {
        throw DataError(error.what());
    }

private:
    // A container whose end hasn't come yet, with the key that its next value goes under; arrays
    // leave the key empty.
    struct Container {
        DataElement element;
        std::string key = {};
    };

    // Puts a value where the reader stands: as the root when nothing is open, else into the
    // innermost container.
    bool Take(DataElement value) {
        if (m_open.empty()) {
            m_root = std::move(value);
            return true;
        }
        Container& container = m_open.back();
        auto* values = container.element.AsObject();
        if (!values) {
            container.element.Add(std::move(value));
            return true;
        }
        // A key given twice keeps its first place and its last value.
        values->Set(container.key, std::move(value));
        if (values->Count() > WidestObject) throw DataError("The document has too many keys.");
        return true;
    }
    bool Open(DataElement container) {
        if (m_open.size() == DeepestNesting) throw DataError("The document is nested too deeply.");
        // Hung into its parent first, while that is still the last one open. The copy on the stack
        // shares the node, so what is added to it later appears in the tree as well.
        Take(container);
        m_open.push_back({std::move(container)});
        return true;
    }
    bool Close() {
        m_open.pop_back();
        return true;
    }

    DataElement m_root;
    std::vector<Container> m_open;
};

DataElement DataElement::FromScalar(Scalar value) {
    return DataElement(std::make_shared<Node>(Node{std::move(value)}));
}

// 9223372036854775807 still fits and stays an integer; 9223372036854775808 is one too many for the
// signed type and is kept as a Decimal.
DataElement DataElement::FromUnsigned(std::uint64_t value) {
    if (std::in_range<std::int64_t>(value)) return static_cast<std::int64_t>(value);
    return Decimal(std::to_string(value));
}

DataElement DataElement::Object() {
    return DataElement(std::make_shared<Node>(Node{Node::Map(Null())}));
}

DataElement DataElement::Array() {
    return DataElement(std::make_shared<Node>(Node{Items()}));
}

// One node for the whole program. It holds neither scalar nor container, so the setters pass it
// over, and unlike the empty element it makes Value() raise.
const DataElement& DataElement::Null() {
    static const DataElement null(std::make_shared<Node>(Node{Node::Nothing()}));
    return null;
}

const Address& DataElement::ErrorUri() {
    static const Address uri("http://0.0.0.0/");
    return uri;
}

DataElement DataElement::Parse(std::string_view json) {
    if (json.find_first_not_of(" \t\r\n") == json.npos) return Null();
    JsonKitParser parser;
    nlohmann::json::sax_parse(json, &parser);
    const DataElement& root = parser.Root();
    // The text "null" leaves a root without a node, which the lines below couldn't write to.
    if (!root.m_node) return Null();
    // Only the root gets the text it was read from; containers further down write theirs at their
    // first ToString.
    root.m_node->_json = json;
    root.m_node->_isSynced = true;
    return root;
}

// Dates, time spans, Guids and addresses fall to the last case and count as String, though
// GetFormattedString, and with it Write, raises for them.
DataType DataElement::GetDataType() const {
    if (AsObject()) return DataType::Object;
    if (AsArray()) return DataType::Array;
    const Scalar* scalar = AsScalar();
    if (!scalar) return DataType::Null;
    return std::visit(
        Cases{[](bool) { return DataType::Boolean; }, [](std::int64_t) { return DataType::Number; },
              [](float) { return DataType::Number; }, [](double) { return DataType::Number; },
              [](const Decimal&) { return DataType::Number; },
              [](const auto&) { return DataType::String; }},
        *scalar);
}

const DataElement::Scalar* DataElement::AsScalar() const {
    return m_node ? std::get_if<Scalar>(&m_node->value) : nullptr;
}

DefaultingDictionary<std::string, DataElement>* DataElement::AsObject() const {
    return m_node ? std::get_if<Node::Map>(&m_node->value) : nullptr;
}

DataElement::Items* DataElement::AsArray() const {
    return m_node ? std::get_if<Items>(&m_node->value) : nullptr;
}

int DataElement::Count() const {
    if (const auto* values = AsObject()) return static_cast<int>(values->Count());
    if (const Items* items = AsArray()) return static_cast<int>(items->size());
    return 0;
}

DataElement DataElement::operator[](const std::string& key) const {
    const auto* values = AsObject();
    return values ? (*values)[key] : Null();
}

// Callers must have made sure that this is an array: AsArray() is followed unchecked here.
DataElement::Items& DataElement::ArrayWith(int index) const {
    Items& items = *AsArray();
    if (index < 0 || index >= static_cast<int>(items.size()))
        throw DataError(
            fmt::format("There is no entry {} in an array of {}.", index, items.size()));
    return items;
}

DataElement DataElement::operator[](int index) const {
    if (!AsArray()) return Null();
    return ArrayWith(index)[static_cast<std::size_t>(index)];
}

bool DataElement::ContainsKey(const std::string& key) const {
    const auto* values = AsObject();
    return values && values->ContainsKey(key);
}

DataElement::Pairs DataElement::GetDataPairs() const {
    const auto* values = AsObject();
    return values ? Pairs(values->begin(), values->end()) : Pairs();
}

DataElement::Items DataElement::GetItems() const {
    const Items* items = AsArray();
    return items ? *items : Items();
}

int DataElement::IndexOf(const DataElement& item) const {
    const Items* items = AsArray();
    if (!items) return -1;
    // Compares nodes, not contents: a separately made element with an equal value isn't found.
    const auto found = std::ranges::find(*items, item.m_node, &DataElement::m_node);
    return found == items->end() ? -1 : static_cast<int>(found - items->begin());
}

// Truth values, dates and the like end in fail, so Write handles true and false itself.
std::string DataElement::GetFormattedString() const {
    // What JSON has no number for is written as a text.
    const auto real = [](auto value) {
        return std::isfinite(value) ? NumberText(value) : '"' + NumberText(value) + '"';
    };
    const auto fail = [](const std::string& type) -> std::string {
        throw DataError("GetFormattedString from value type " + type);
    };
    const Scalar* scalar = AsScalar();
    if (!scalar) return fail(EnumText(GetDataType()));
    return std::visit(
        Cases{[](std::int64_t value) { return std::to_string(value); },
              [&](float value) { return real(value); }, [&](double value) { return real(value); },
              [](const Decimal& value) { return value.digits; },
              [](const std::string& value) { return value; },
              [&](const auto& value) { return fail(ShortName(typeid(value))); }},
        *scalar);
}

void DataElement::Write(std::string& text) const {
    const char* separator = "";
    switch (GetDataType()) {
        case DataType::Null:
            text += "null";
            break;
        case DataType::Boolean:
            text += ToBool() ? "true" : "false";
            break;
        case DataType::Number:
            text += GetFormattedString();
            break;
        case DataType::String:
            WriteQuoted(text, GetFormattedString());
            break;
        case DataType::Array:
            text += '[';
            for (const DataElement& item : *AsArray()) {
                text += std::exchange(separator, ", ");
                // Goes down into the nodes without asking for their stored texts, which may be out
                // of date.
                item.Write(text);
            }
            text += ']';
            break;
        case DataType::Object:
            text += '{';
            for (const auto& [key, value] : *AsObject()) {
                text += std::exchange(separator, ", ");
                WriteQuoted(text, key);
                text += ": ";
                value.Write(text);
            }
            text += '}';
            break;
    }
}

void DataElement::Save(std::ostream& stream) const {
    // The text is finished before the stream sees it, so a value that raises leaves the stream
    // untouched.
    std::string text;
    Write(text);
    stream << text;
}

std::string DataElement::ToString() const {
    if (const Scalar* scalar = AsScalar())
        return std::visit(Cases{[](bool value) { return std::string(value ? "True" : "False"); },
                                [](std::int64_t value) { return std::to_string(value); },
                                [](float value) { return NumberText(value); },
                                [](double value) { return NumberText(value); },
                                [](const std::string& value) { return value; },
                                [](const auto& value) { return ValueText(value); }},
                          *scalar);
    // Leaves only containers, which have a node that the lines below can follow.
    if (IsNull()) return {};
    if (!m_node->_isSynced) {
        // Built aside, so that an error in Write leaves the node marked as out of date.
        std::string text;
        Write(text);
        m_node->_json = std::move(text);
        m_node->_isSynced = true;
    }
    return m_node->_json;
}

namespace {

[[noreturn]] void ThrowUnfit(const DataElement& element, std::string_view wanted) {
    throw DataError(fmt::format("\"{}\" is no {}.", element.ToString(), wanted));
}

}  // namespace

const DataElement::Scalar* DataElement::Value() const {
    const Scalar* scalar = AsScalar();
    // Null() and containers have a node but no scalar and raise; the empty element has neither and
    // gives null.
    if (m_node && !scalar) ThrowUnfit(*this, "value");
    return scalar;
}

int DataElement::ToInt() const {
    const Scalar* scalar = AsScalar();
    if (!scalar) return 0;
    const auto fail = [this]() -> int { ThrowUnfit(*this, "whole number"); };
    return std::visit(Cases{[](bool value) { return value ? 1 : 0; },
                            [&](std::int64_t value) {
                                // 3000000000 is a valid document number but beyond a 32-bit int,
                                // so it raises instead of wrapping.
                                return std::in_range<int>(value) ? static_cast<int>(value) : fail();
                            },
                            [&](const std::string& value) {
                                const auto number = ParseInt(value);
                                return number ? *number : fail();
                            },
                            [&](const auto&) { return fail(); }},
                      *scalar);
}

float DataElement::ToFloat() const {
    const Scalar* scalar = Value();
    if (!scalar) return 0;
    const auto read = [this](const std::string& value) {
        const auto number = ParseFloat(value);
        if (!number) ThrowUnfit(*this, "number");
        return *number;
    };
    return std::visit(Cases{[](bool value) { return value ? 1.0f : 0.0f; },
                            [](std::int64_t value) { return static_cast<float>(value); },
                            [](float value) { return value; },
                            [](double value) { return static_cast<float>(value); },
                            [&](const Decimal& value) { return read(value.digits); },
                            [&](const std::string& value) { return read(value); },
                            [this](const auto&) -> float { ThrowUnfit(*this, "number"); }},
                      *scalar);
}

bool DataElement::ToBool() const {
    const Scalar* scalar = Value();
    if (!scalar) return false;
    return std::visit(
        Cases{[](bool value) { return value; }, [](std::int64_t value) { return value != 0; },
              [](float value) { return value != 0; }, [](double value) { return value != 0; },
              [](const Decimal& value) {
                  // A digit other than 0 makes it true: "0.00" is false, "0.05" true.
                  return value.digits.find_first_of("123456789") != std::string::npos;
              },
              [this](const std::string& value) {
                  const auto flag = ParseBool(value);
                  if (!flag) ThrowUnfit(*this, "truth value");
                  return *flag;
              },
              [this](const auto&) -> bool { ThrowUnfit(*this, "truth value"); }},
        *scalar);
}

// Nodes don't know what contains them, so texts stored further up stay as they were. The element
// must have a node.
void DataElement::Changed() const {
    m_node->_isSynced = false;
}

void DataElement::Set(const std::string& key, DataElement value) {
    auto* values = AsObject();
    if (!values) return;
    values->Set(key, std::move(value));
    Changed();
}

void DataElement::Set(int index, DataElement value) {
    if (!AsArray()) return;
    ArrayWith(index)[static_cast<std::size_t>(index)] = std::move(value);
    Changed();
}

void DataElement::Add(const std::string& key, DataElement value) {
    // On a node that is no object this finds nothing and Set then does nothing, so no error comes
    // of it.
    if (ContainsKey(key)) throw DataError(fmt::format("There is a \"{}\" already.", key));
    Set(key, std::move(value));
}

void DataElement::Add(DataElement value) {
    Items* items = AsArray();
    if (!items || !value.m_node) return;
    items->push_back(std::move(value));
    Changed();
}

void DataElement::Insert(int index, DataElement value) {
    Items* items = AsArray();
    if (!items) return;
    // Called for its range check alone. An array of 3 takes 0 to 3, where 3 appends; 4 raises.
    if (index != Count()) ArrayWith(index);
    items->insert(items->begin() + index, std::move(value));
    Changed();
}

void DataElement::AddRange(const Pairs& values) {
    for (const auto& [key, value] : values) Add(key, value);
}

void DataElement::AddRange(const Items& values) {
    for (const DataElement& value : values) Add(value);
}

bool DataElement::Remove(const std::string& key) {
    auto* values = AsObject();
    if (!values) return false;
    Changed();
    return values->Remove(key);
}

void DataElement::RemoveAt(int index) {
    if (!AsArray()) return;
    Items& items = ArrayWith(index);
    items.erase(items.begin() + index);
    Changed();
}

// A node has one content, so at most one of the first two lines acts; a scalar keeps its value. An
// object stays an object and an array an array.
void DataElement::Clear() {
    if (auto* values = AsObject()) values->Clear();
    if (Items* items = AsArray()) items->clear();
    if (m_node) Changed();
}

// {"a": 1} merged with {"a": 2, "b": 3} gives {"a": 1, "b": 3}. The values taken over share their
// nodes with the other document, so a later change inside one shows in both.
void DataElement::Merge(const DataElement& other) {
    auto* values = AsObject();
    if (!values || !other.AsObject()) return;
    for (const auto& pair : other.GetDataPairs()) values->AddIfMissing(pair);
    Changed();
}

}  // namespace game
