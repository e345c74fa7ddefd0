#pragma once

#include <concepts>
#include <cstdint>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "core/collections/DefaultingDictionary.h"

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
    using Scalar = std::variant<bool, std::int64_t, float, double, std::string>;
    using Pairs = std::vector<std::pair<std::string, DataElement>>;
    using Items = std::vector<DataElement>;

    // The empty element.
    DataElement() = default;
    template <class T>
    requires std::constructible_from<Scalar, T> DataElement(T&& value)
        : DataElement(FromScalar(std::forward<T>(value))) {}
    static DataElement Object();
    static DataElement Array();
    static const DataElement& Null();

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

    // Changes; each is passed over by a node that can't hold such a thing.
    void Set(const std::string& key, DataElement value);
    void Set(int index, DataElement value);
    // The key must be new.
    void Add(const std::string& key, DataElement value);
    // An empty element is not added; Insert takes it.
    void Add(DataElement value);
    void Insert(int index, DataElement value);
    bool Remove(const std::string& key);
    void RemoveAt(int index);
    void Clear();
    // Takes over what this object lacks, at the top level only: a key that both have keeps its
    // value.
    void Merge(const DataElement& other);

private:
    struct Node;
    class Parser;

    explicit DataElement(std::shared_ptr<Node> node) : m_node(std::move(node)) {}
    static DataElement FromScalar(Scalar value);
    DefaultingDictionary<std::string, DataElement>* AsObject() const;
    Items* AsArray() const;
    Items& ArrayWith(int index) const;
    void Changed() const;
    void Write(std::string& text) const;

    std::shared_ptr<Node> m_node;
};

}  // namespace game
