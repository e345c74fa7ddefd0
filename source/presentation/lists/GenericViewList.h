#pragma once

#include <string>
#include <vector>

#include "core/logging/CoreLogger.h"
#include "engine/object/Component.h"
#include "engine/object/Event.h"
#include "engine/object/World.h"
#include "kernel/boot/GameApplication.h"
#include "presentation/lists/PrefabData.h"

namespace game {

// What an item of a list can be, so that the list finds it by its id and hands it its data.
template <class T>
class IIdentifiable {
public:
    virtual ~IIdentifiable() = default;
    virtual T GetId() const = 0;
    virtual bool Identify(const T& other) const = 0;
};
template <class T>
class IGenericListData {
public:
    virtual ~IGenericListData() = default;
    virtual void SetData(const T& data) = 0;
};

// A list of the interface: makes an item from a template for each piece of data. Items that lie in
// the file already are taken over.
template <class TItemView = Component, class TItemData = Ref<Object>, class TDataId = std::string>
class GenericViewList : public Component {
public:
    using Item = Ref<TItemView>;

    void Describe(Fields& fields) override {
        Component::Describe(fields);
        fields("prefabDataFirst", prefabDataFirst);
        fields("prefabData", prefabData);
        fields("gameObjectList", gameObjectList);
    }
    void OnCreate() override;
    void OnDestroy() override {
        ReportLast();
        Reset();
        ItemAddedAction = nullptr;
        ItemRemovedAction = nullptr;
    }

    const std::vector<Item>& ItemList() const { return m_items; }
    // Takes the items' template from another path.
    void LoadPrefab(const std::string& prefabPath);

    // None, with a message, when there is no template or no item on it.
    Ref<SceneObject> AddItemGo();
    Item AddItem();
    Item AddItem(const TItemData& data);
    void AddItems(const std::vector<TItemData>& dataList) {
        for (const TItemData& data : dataList) AddItem(data);
    }
    // In the place of all that are there.
    void SetItems(const std::vector<TItemData>& dataList) {
        Reset();
        AddItems(dataList);
    }

    // -1 or none when there is none; items without an id are passed over.
    int GetItemIndexById(const TDataId& id) const;
    Item GetItemById(const TDataId& id) const { return ItemAt(GetItemIndexById(id)); }
    void RemoveItemById(const TDataId& id) { RemoveItemAt(GetItemIndexById(id)); }
    void RemoveItemAt(int index);
    void Reset() {
        for (int i = Count() - 1; i >= 0; --i) RemoveItemAt(i);
    }

    Handler<Item> ItemAddedAction, ItemRemovedAction;

protected:
    virtual void OnItemAdded(const Item& itemView, SceneObject&) { ItemAddedAction(itemView); }
    // Just before its end, while it is still in the list.
    virtual void OnItemRemoved(const Item& itemView, SceneObject&) { ItemRemovedAction(itemView); }
    // The items behind it move up.
    virtual void OnIndexRemoved(int) {}

    int Count() const { return static_cast<int>(m_items.size()); }
    bool Has(int index) const { return index >= 0 && index < Count(); }
    Item ItemAt(int index) const {
        return Has(index) ? m_items[static_cast<std::size_t>(index)] : nullptr;
    }
    // Of an index in the list.
    const Ref<SceneObject>& ObjectAt(int index) const {
        return gameObjectList[static_cast<std::size_t>(index)];
    }
    int IndexOf(const SceneObject& object) const;

private:
    // In a list of any components, the place that every object has is the last choice.
    static Item FindItem(const SceneObject& object) {
        for (const Item& item : object.GetComponents<TItemView>())
            if (!item.template As<Transform>()) return item;
        return object.GetComponent<TItemView>();
    }
    // Items that go together with their list.
    void ReportLast();

    PrefabData prefabDataFirst;  // the first item's, when it differs
    PrefabData prefabData;
    std::vector<Ref<SceneObject>> gameObjectList;  // parallel to the items
    std::vector<Item> m_items;
    Ref<IAssetManager> m_assetManager;
};

template <class V, class D, class I>
void GenericViewList<V, D, I>::OnCreate() {
    if (!GameApplication::Exists()) return;
    m_assetManager = GameApplication::Instance()->AssetManager();
    for (PrefabData* prefab : {&prefabDataFirst, &prefabData})
        if (m_assetManager) prefab->Load(*m_assetManager);
    if (!m_items.empty()) return;
    std::erase(gameObjectList, nullptr);
    for (const Ref<SceneObject>& object : gameObjectList) {
        m_items.push_back(FindItem(*object));
        OnItemAdded(m_items.back(), *object);
    }
}

template <class V, class D, class I>
void GenericViewList<V, D, I>::LoadPrefab(const std::string& prefabPath) {
    if (prefabPath == prefabData.itemPrefabPath && prefabData.itemPrefab) return;
    prefabData = {nullptr, prefabPath};
    if (m_assetManager) prefabData.Load(*m_assetManager);
}

template <class V, class D, class I>
Ref<SceneObject> GenericViewList<V, D, I>::AddItemGo() {
    const bool isFirst = m_items.empty() && prefabDataFirst.itemPrefab;
    const auto& source = isFirst ? prefabDataFirst.itemPrefab : prefabData.itemPrefab;
    if (source) return &World::Instantiate(*source, &GetTransform());
    CoreLogger::LogError("GenericViewList", "AddItemGo missing prefab");
    return nullptr;
}

template <class V, class D, class I>
Ref<V> GenericViewList<V, D, I>::AddItem() {
    const Ref<SceneObject> object = AddItemGo();
    if (!object) return nullptr;
    const Item item = FindItem(*object);
    if (!item) {
        CoreLogger::LogError("GenericViewList",
                             "AddItem " + object->GetName() + " missing component " + NameOf<V>());
        object->Destroy();
        return nullptr;
    }
    m_items.push_back(item);
    gameObjectList.push_back(object);
    OnItemAdded(item, *object);
    return item;
}

template <class V, class D, class I>
Ref<V> GenericViewList<V, D, I>::AddItem(const D& data) {
    const Item item = AddItem();
    if (const auto receiver = item.template As<IGenericListData<D>>()) receiver->SetData(data);
    return item;
}

template <class V, class D, class I>
int GenericViewList<V, D, I>::GetItemIndexById(const I& id) const {
    for (int i = 0; i < Count(); ++i)
        if (const auto item = ItemAt(i).template As<IIdentifiable<I>>(); item && item->Identify(id))
            return i;
    return -1;
}

template <class V, class D, class I>
int GenericViewList<V, D, I>::IndexOf(const SceneObject& object) const {
    for (int i = 0; i < Count(); ++i)
        if (ObjectAt(i) == &object) return i;
    return -1;
}

template <class V, class D, class I>
void GenericViewList<V, D, I>::ReportLast() {
    for (int i = Count() - 1; i >= 0; --i) {
        if (ObjectAt(i)) continue;  // Reset reports it
        SceneObject* object = nullptr;
        try {
            object = &*ObjectAt(i);
        } catch (const std::runtime_error&) {
            continue;  // ended by others, long before its list
        }
        OnItemRemoved(ItemAt(i), *object);
    }
}

template <class V, class D, class I>
void GenericViewList<V, D, I>::RemoveItemAt(int index) {
    if (!Has(index)) return;
    const Ref<SceneObject> object = ObjectAt(index);
    // Its object may have been destroyed by others.
    if (object) {
        OnItemRemoved(ItemAt(index), *object);
        object->Destroy();
    }
    m_items.erase(m_items.begin() + index);
    gameObjectList.erase(gameObjectList.begin() + index);
    OnIndexRemoved(index);
}

}  // namespace game
