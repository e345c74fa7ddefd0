/*
 * Exercises lists that make one item from a template for each piece of data, and the ways in which
 * one item becomes the selected one. The fixture writes small templates, starts the kernel, and
 * then Make builds a list of three cards and writes selections into a shared text. Tests compare
 * that text with what the list says about itself, so both the order of the events and the state
 * left behind are checked. The last test covers a switch between fixed views, which needs no list.
 */
#include <gmock/gmock.h>

#include "engine/object/Template.h"
#include "engine/ui/Button.h"
#include "presentation/ModalFixture.h"
#include "presentation/lists/GoToggleViewList.h"
#include "presentation/lists/ToggleViewList.h"
#include "presentation/lists/ViewToggle.h"

namespace game {
namespace {

// Its data is its id, so the text given to SetItems is also what finds the card again.
class Card : public Component,
             public IIdentifiable<std::string>,
             public IGenericListData<std::string> {
public:
    std::string GetId() const override { return id; }
    bool Identify(const std::string& other) const override { return id == other; }
    void SetData(const std::string& data) override { id = data; }
    std::string id;
};
// Gives the list template a plain class name, which is registered below and by which the templates
// name the component.
class ToggleCards : public ToggleViewList<Card, std::string> {};
class GoToggleCards : public GoToggleViewList<Card, std::string> {};
class AnyViews : public GenericViewList<Component, std::string> {};

class ListTest : public ModalFixture {
protected:
    ListTest() {
        Types::Add<Card>();
        Types::Add<ToggleCards>();
        Types::Add<GoToggleCards>();
        // Both templates carry the parts for either kind of list and differ in name alone, so the
        // name of an item tells which one it was made from.
        for (const char* name : {"First.template.json", "Other.template.json"})
            WriteFile(name,
                      R"({"components": [{"type": "Card"}, {"type": "Toggle"}, {"type": "Button"},
                                               {"type": "GoToggle", "selected": "Mark"}],
                                "children": [{"name": "Mark"}]})");
        WriteFile("Blank.template.json", "{}");
        // The common end of two templates. It also closes the component, the array and the whole
        // object that the text before it opened.
        const std::string settings = R"("prefabDataFirst": {"itemPrefabPath": "First"},
                                        "prefabData": {"itemPrefabPath": "Other"}}]})";
        // Switching off the selected card must be able to leave none selected, hence
        // allowSwitchOff.
        WriteFile("Toggles.template.json",
                  R"({"components": [{"type": "ToggleGroup", "allowSwitchOff": true},
                                     {"type": "ToggleCards", )" +
                      settings);
        WriteFile("GoToggles.template.json",
                  R"({"components": [{"type": "GoToggleCards", )" + settings);
        WriteFile("Views.template.json",
                  R"({"components": [{"type": "ViewToggle", "views": ["A", "B"]}],
                      "children": [{"name": "A"}, {"name": "B"}]})");
        Start();
    }

    template <class List>
    List& Make(const char* name) {
        SceneObject& object = World::Instantiate(*Resources::Load<Template>(name));
        List& list = *object.GetComponent<List>();
        list.SetItems({"a", "b", "c"});
        // Added after the items, so nothing that happens while the list is filled gets into the
        // text.
        list.ToggleSelectedEvent().Add([this](const Ref<Card>& card) { told += "+" + card->id; });
        return list;
    }
    template <class List>
    static std::string Items(const List& list) {
        std::string items;
        for (const Ref<Card>& card : list.ItemList()) items += card->id;
        return items;
    }
    // Hands out the text and empties it in one go, so the next check sees just what came after
    // this one.
    std::string Told() { return std::exchange(told, ""); }

    std::string told;
};

TEST_F(ListTest, MakesAnItemForEachPieceOfData) {
    auto& list = Make<ToggleCards>("Toggles");
    EXPECT_EQ(Items(list), "abc");
    EXPECT_EQ(list.ItemList()[0]->GetName(), "First");
    // The first item has a template of its own; the items after it use the general one.
    EXPECT_EQ(list.ItemList()[1]->GetName(), "Other");
    // Positions on either side of the valid 0 to 2 and an unknown id are passed over without a
    // change.
    list.RemoveItemAt(-1);
    list.RemoveItemAt(3);
    list.RemoveItemById("z");
    EXPECT_FALSE(list.GetItemById("z"));
    list.RemoveItemById("b");
    EXPECT_EQ(Items(list), "ac");
    list.SetItems({"d", "e"});
    EXPECT_EQ(Items(list), "de");
    // The old items have to leave the transform at once, as no frame has passed since SetItems.
    EXPECT_EQ(list.GetTransform().ChildCount(), 2u);

    // A template without a Card gives no item. One that can't be found also replaces the earlier
    // one, so the next AddItem has nothing to copy. The list stays as it was in both cases.
    list.LoadPrefab("Blank");
    EXPECT_FALSE(list.AddItem());
    list.LoadPrefab("Missing");
    EXPECT_FALSE(list.AddItem("f"));
    EXPECT_EQ(Items(list), "de");
    EXPECT_TRUE(Saw("AddItem Blank missing component Card"));
    EXPECT_TRUE(Saw("LoadPrefab cannot find prefab Missing"));
    EXPECT_TRUE(Saw("AddItemGo missing prefab"));

    // Items of any class get their data as well.
    auto& views = SceneObject::Create("Views").AddComponent<AnyViews>();
    views.LoadPrefab("Other");
    views.SetItems({"a", "b"});
    EXPECT_EQ(views.GetItemIndexById("b"), 1);
}

TEST_F(ListTest, TogglesTellWhichItemIsSelected) {
    auto& list = Make<ToggleCards>("Toggles");
    list.ToggleUnSelectedEvent().Add([this](const Ref<Card>& card) { told += "-" + card->id; });
    const auto toggle = [&](int index) { return list.ItemList()[index]->GetComponent<Toggle>(); };

    toggle(0)->SetOn(true);
    EXPECT_EQ(Told(), "+a");
    list.SelectItemById("c", true);
    // The card that loses the selection is reported before the one that gains it.
    EXPECT_EQ(Told(), "-a+c");
    EXPECT_EQ(list.SelectedIndex(), 2);
    // The false keeps the change quiet: b is selected and c is switched off, but no event tells of
    // it. Position 7 doesn't exist and changes nothing.
    list.SelectItemByIndex(1, false);
    list.SelectItemByIndex(7, true);
    EXPECT_EQ(Told(), "");
    EXPECT_EQ(list.SelectedItem()->id, "b");
    EXPECT_TRUE(toggle(1)->IsOn() && !toggle(2)->IsOn());

    list.RemoveItemAt(0);
    // The selection belongs to the item and not to its position: b moves from 1 to 0 and stays
    // selected.
    EXPECT_EQ(list.SelectedItem()->id, "b");
    toggle(0)->SetOn(false);
    EXPECT_EQ(Told(), "-b");
    EXPECT_FALSE(list.SelectedItem());

    // Items that end with their list are reported too.
    list.ItemRemovedAction = [this](const Ref<Card>& card) { told += "x" + card->id; };
    list.GetObject().Destroy();
    Step(1);
    // The items go from the last to the first, and being unselected makes no difference.
    EXPECT_EQ(Told(), "xcxb");
}

TEST_F(ListTest, SwitchesOfTwoObjectsSelectOneItem) {
    auto& list = Make<GoToggleCards>("GoToggles");
    Step(1);
    const auto click = [&](int index) { list.ItemList()[index]->GetComponent<Button>()->Click(); };
    // Collects the cards whose first child, the mark, is active. More than one letter would mean
    // that an old mark was left on.
    const auto on = [&] {
        std::string shown;
        for (const Ref<Card>& card : list.ItemList())
            if (card->GetTransform().GetChild(0).GetObject().IsActive()) shown += card->id;
        return shown;
    };
    click(0);
    click(2);
    click(2);
    // A click on the selected card is reported again, but its mark stays on.
    EXPECT_EQ(Told(), "+a+c+c");
    EXPECT_EQ(on(), "c");
    list.ItemList()[0]->GetObject().Destroy();  // by somebody else
    // The entry of the destroyed card still holds position 0, and removing it must work without
    // its object. The selection of c survives that.
    list.RemoveItemAt(0);
    EXPECT_EQ(list.SelectedItem()->id, "c");
    list.RemoveItemById("c");
    // Removing the selected item leaves no selection, which is the position -1.
    EXPECT_EQ(list.SelectedIndex(), -1);
    click(0);
    EXPECT_EQ(Told() + on(), "+bb");
    list.ResetSelected();
    EXPECT_EQ(on(), "");
}

TEST_F(ListTest, AViewToggleShowsOneOfItsObjects) {
    SceneObject& object = World::Instantiate(*Resources::Load<Template>("Views"));
    const auto shown = [&] {
        // World::Find passes over inactive objects, so this names the views that are shown.
        return (World::Find("Views/A") ? "A" : "") + std::string(World::Find("Views/B") ? "B" : "");
    };
    EXPECT_EQ(shown(), "");
    // The first sign is the position to open, the rest what must be seen afterwards. In "7A" there
    // is no such view, so A stays.
    for (const char* step : {"1B", "0A", "0A", "7A", "1B"}) {
        object.Call("OpenView", std::string_view(step, 1));
        EXPECT_EQ(shown(), step + 1);
    }
}

}  // namespace
}  // namespace game
