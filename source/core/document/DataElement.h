#pragma once

#include <concepts>
#include <cstdint>
#include <iosfwd>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "core/collections/DefaultingDictionary.h"
#include "core/document/DataValues.h"

namespace game {

enum class DataType { String, Number, Object, Array, Boolean, Null };

// A text that is no JSON, an index outside an array, a key given twice, a value that can't be
// converted.
class DataError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A node of a JSON document, for configuration and catalogues. Copies lead to the same node, and a
// node may hang in several trees.
//
// There are two kinds of nothing. A missing key, and anything read out of what is no container,
// gives Null(); a JSON null leaves its key in place with an empty element under it.
class DataElement {
public:
    using Scalar = std::variant<bool, std::int64_t, float, double, Decimal, std::string, Date,
                                ZonedDate, TimeSpan, Guid, Address>;
    using Pairs = std::vector<std::pair<std::string, DataElement>>;
    using Items = std::vector<DataElement>;

    // The empty element.
    DataElement() = default;
    template <class T>
    requires std::constructible_from<Scalar, T> DataElement(T&& value)
        : DataElement(FromScalar(std::forward<T>(value))) {}
    template <std::unsigned_integral T>
    requires(sizeof(T) == sizeof(std::uint64_t)) DataElement(T value)
        : DataElement(FromUnsigned(value)) {}
    static DataElement Object();
    static DataElement Array();
    static const DataElement& Null();
    // What a missing address reads as: it leads nowhere.
    static const Address& ErrorUri();

    // Raises DataError for a text that is no JSON. One without any value gives Null().
    static DataElement Parse(std::string_view json);

    DataType GetDataType() const;
    // For both kinds of nothing.
    bool IsNull() const { return GetDataType() == DataType::Null; }
    int Count() const;
    DataElement operator[](const std::string& key) const;
    DataElement operator[](int index) const;
    bool ContainsKey(const std::string& key) const;
    // What an object or an array holds at this moment, in order; empty for everything else.
    Pairs GetDataPairs() const;
    Items GetItems() const;
    // Where an array holds that very node; -1 when it doesn't.
    int IndexOf(const DataElement& item) const;

    // A container's JSON text, a value as text, and an empty text for nothing. A container keeps
    // its text until it is changed itself; what is changed further down doesn't show in a text that
    // was made before. A parsed document's text is the one it was parsed from.
    std::string ToString() const;
    // Numbers are converted by value, texts are read in the form of JSON. Containers and Null()
    // read as 0; a number that isn't whole raises DataError.
    int ToInt() const;
    // Nothing but a value can be converted: containers and Null() raise DataError. The empty
    // element gives 0 and false.
    float ToFloat() const;
    bool ToBool() const;
    // The value itself, for all other types (ValueOf); null for the empty element.
    const Scalar* Value() const;

    // Writes the JSON text as it is now.
    void Save(std::ostream& stream) const;
    // A number or text as it stands in JSON texts, without a text's quotes. Raises DataError for
    // what has no such form.
    std::string GetFormattedString() const;

    // Changes; each is passed over by a node that can't hold such a thing.
    void Set(const std::string& key, DataElement value);
    void Set(int index, DataElement value);
    // The key must be new.
    void Add(const std::string& key, DataElement value);
    // An empty element is not added; Insert takes it.
    void Add(DataElement value);
    void Insert(int index, DataElement value);
    void AddRange(const Pairs& values);
    void AddRange(const Items& values);
    bool Remove(const std::string& key);
    void RemoveAt(int index);
    void Clear();
    // Takes over what this object lacks, at the top level only: a key that both have keeps its
    // value.
    void Merge(const DataElement& other);

private:
    struct Node;
    class JsonKitParser;

    explicit DataElement(std::shared_ptr<Node> node) : m_node(std::move(node)) {}
    static DataElement FromScalar(Scalar value);
    static DataElement FromUnsigned(std::uint64_t value);
    const Scalar* AsScalar() const;
    DefaultingDictionary<std::string, DataElement>* AsObject() const;
    Items* AsArray() const;
    Items& ArrayWith(int index) const;
    void Changed() const;
    void Write(std::string& text) const;

    std::shared_ptr<Node> m_node;
};

}  // namespace game
