#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/collections/Retainer.h"
#include "core/collections/WeakReference.h"
#include "core/document/DataElement.h"
#include "engine/object/Event.h"

// Arrays and objects of documents that tell of their changes.
namespace game {

enum class CollectionAction { Add, Move, Remove, Replace, Reset };

// With what was done, and the items that went and those that came.
template <class T>
using CollectionChangedEventHandler =
    Handler<CollectionAction, const std::vector<T>&, const std::vector<T>&>;

// The base of both: whoever subscribed hears of each change.
template <class T>
class INotifyCollectionChanged {
public:
    using ChangeHandler = CollectionChangedEventHandler<T>;

    // The same handler is called only once.
    void Subscribe(const ChangeHandler& handler) {
        UnSubscribe(handler);
        _handlers.Add(handler);
    }
    // Until the retainer goes, which keeps the handler alive.
    void Subscribe(IRetainer& retainer, ChangeHandler handler) {
        const auto kept = std::make_shared<ChangeHandler>(std::move(handler));
        retainer.Retain(kept);
        _handlers.Add([weak = WeakReference(kept)](CollectionAction action, const auto& oldItems,
                                                   const auto& newItems) {
            if (const auto alive = weak.Target()) (*alive)(action, oldItems, newItems);
        });
    }
    void UnSubscribe(const ChangeHandler& handler) { _handlers.Remove(handler); }
    // All handlers of that owner.
    void UnSubscribe(const Object* target) { _handlers.RemoveAllOf(target); }

protected:
    void Notify(CollectionAction action, const std::vector<T>& oldItems,
                const std::vector<T>& newItems) const {
        _handlers.Invoke(action, oldItems, newItems);
    }

private:
    Event<CollectionAction, const std::vector<T>&, const std::vector<T>&> _handlers;
};

class ObservableDataArray : public INotifyCollectionChanged<DataElement> {
public:
    // To be read: what is changed through a copy of it goes unnoticed.
    const DataElement& Data() const { return m_data; }

    void Set(int index, const DataElement& value) {
        const DataElement old = m_data[index];
        m_data.Set(index, value);
        Notify(CollectionAction::Replace, {old}, {value});
    }
    // Passes over an empty element, as every array does.
    void Add(const DataElement& value) {
        const int count = m_data.Count();
        m_data.Add(value);
        if (m_data.Count() > count) Notify(CollectionAction::Add, {}, {value});
    }
    void AddRange(const DataElement::Items& values) {
        for (const DataElement& value : values) Add(value);
    }
    void Insert(int index, const DataElement& value) {
        m_data.Insert(index, value);
        Notify(CollectionAction::Add, {}, {value});
    }
    // That very node, the first time that it stands there.
    bool Remove(const DataElement& value) {
        const int index = m_data.IndexOf(value);
        if (index >= 0) RemoveAt(index);
        return index >= 0;
    }
    void RemoveAt(int index) {
        const DataElement old = m_data[index];
        m_data.RemoveAt(index);
        Notify(CollectionAction::Remove, {old}, {});
    }
    void Clear() {
        const DataElement::Items old = m_data.GetItems();
        m_data.Clear();
        Notify(CollectionAction::Reset, old, {});
    }

private:
    DataElement m_data = DataElement::Array();
};

class ObservableDataObject : public INotifyCollectionChanged<std::pair<std::string, DataElement>> {
public:
    // As above.
    const DataElement& Data() const { return m_data; }

    void Set(const std::string& key, const DataElement& value) {
        if (m_data.ContainsKey(key)) {
            const DataElement old = m_data[key];
            m_data.Set(key, value);
            Notify(CollectionAction::Replace, {{key, old}}, {{key, value}});
        } else {
            m_data.Set(key, value);
            Notify(CollectionAction::Add, {}, {{key, value}});
        }
    }
    // The key must be new.
    void Add(const std::string& key, const DataElement& value) {
        m_data.Add(key, value);
        Notify(CollectionAction::Add, {}, {{key, value}});
    }
    void AddRange(const DataElement::Pairs& values) {
        for (const auto& [key, value] : values) Add(key, value);
    }
    // Takes over what this object lacks.
    void Merge(const DataElement& other) {
        for (const auto& [key, value] : other.GetDataPairs())
            if (!m_data.ContainsKey(key)) Add(key, value);
    }
    bool Remove(const std::string& key) {
        const DataElement old = m_data[key];
        if (!m_data.Remove(key)) return false;
        Notify(CollectionAction::Remove, {{key, old}}, {});
        return true;
    }
    void Clear() {
        const DataElement::Pairs old = m_data.GetDataPairs();
        m_data.Clear();
        Notify(CollectionAction::Reset, old, {});
    }

private:
    DataElement m_data = DataElement::Object();
};

}  // namespace game
