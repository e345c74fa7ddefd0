/*
 * Tests a scrolling list whose entries can be pulled out and put back, by pressing and moving a
 * pointer over a staged screen. Make builds the list, Order reads which entries are its children
 * and in what sequence, and Places gives where they are. Cells lays the grid out again first, so
 * comparing it with Places shows whether entries that moved by themselves ended where the layout
 * wants them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/ui/GridLayout.h"
#include "game/PlayStage.h"
#include "game/lists/FNScrollControl.h"
#include "game/lists/FNScrollDragButton.h"

namespace game {
namespace {

class Entry : public FNScrollDragButton {
public:
    void MoveBackFinish() override { ++returns; }
    int returns = 0;
};

// A list with entries of 100 x 100, named "0", "1" and so on, at the left edge of the screen.
class ScrollListTest : public testing::Test {
protected:
    void Make(const glm::vec2& size, bool isHorizontal, int count) {
        // The stage has its origin in the middle: a list 340 wide is centred at -342 and so starts
        // at -512, the left edge.
        SceneObject& view = stage.Stage::Add("list", {-512 + size.x / 2, 0, size.x, size.y});
        view.AddComponent<Image>();
        auto& scroll = view.AddComponent<ScrollView>();
        scroll.SetHorizontal(isHorizontal);
        scroll.SetVertical(!isHorizontal);
        SceneObject& content = stage.Stage::Add("content", {0, 0, size.x, size.y}, &view);
        grid = dynamic_cast<RectTransform*>(&content.GetTransform());
        // Pivot and anchors at the top left keep the first entry in place while the grid grows to
        // the right and down.
        grid->SetPivot({0, 1});
        grid->SetAnchorMin({0, 1});
        grid->SetAnchorMax({0, 1});
        grid->SetAnchoredPosition({0, 0});
        auto& cells = content.AddComponent<GridLayout>();
        cells.SetSpacing({10, 10});
        cells.SetPadding({5, 5, 5, 5});
        scroll.SetContent(grid);
        list = &view.AddComponent<FNScrollControl>();
        for (int i = 0; i < count; ++i)
            entries.push_back(&stage.Add<Entry>(std::to_string(i), {0, 0, 100, 100}, &content));
        list->UpdateGridNoAnction();
        Player::Wait(0.1f);
    }
    // An entry that is being carried or was left outside is no child of the grid, so it is missing
    // here.
    std::string Order() const {
        std::string order;
        for (const Transform* entry : grid->GetChildren()) order += entry->GetName();
        return order;
    }
    std::vector<glm::vec3> Places() const {
        std::vector<glm::vec3> places;
        for (const Transform* entry : grid->GetChildren())
            places.push_back(entry->GetLocalPosition());
        return places;
    }
    // The places that the layout gives the entries.
    std::vector<glm::vec3> Cells() {
        list->UpdateGridNoAnction();
        Player::Wait(0.1f);
        return Places();
    }
    void Rest() { Player::Wait(0.6f); }

    PlayStage stage;
    RectTransform* grid = nullptr;
    Ref<FNScrollControl> list;
    std::vector<Entry*> entries;
};

TEST_F(ScrollListTest, FitsTheGridToItsRowsAndColumns) {
    // A line of n entries takes 110n: 100 each, 10 between them and 5 at both ends. So 340 fits
    // three columns, and ten entries need four rows, 440 high. Two rows need 220, which fits in
    // 230 but not in 215. With no entries the padding alone leaves 10.
    const struct {
        glm::vec2 view;
        bool isHorizontal;
        int entries;
        glm::vec2 grid;
    } cases[] = {
        {{340, 300}, false, 10, {340, 440}},  // three in each of four rows
        {{110, 300}, false, 3, {110, 330}},
        {{300, 230}, true, 5, {330, 230}},  // two rows: three and two
        {{300, 215}, true, 3, {330, 215}},  // too low for a second one with its spacing
        {{300, 110}, true, 0, {10, 110}},
    };
    for (const auto& each : cases) {
        Make(each.view, each.isHorizontal, each.entries);
        EXPECT_EQ(grid->GetSize(), each.grid) << each.entries;
        // The entries go with the list. Their pointers must be dropped before Make adds new ones,
        // or index and name no longer match.
        list->GetObject().DestroyNow();
        entries.clear();
    }
}

TEST_F(ScrollListTest, ADragAlongTheListScrollsItAndOneAcrossPullsOut) {
    Make({300, 110}, true, 9);
    const float before = grid->GetAnchoredPosition().x;
    Player::Drag("1", Player::Place("1").pixel + glm::vec2(-100, 30));
    EXPECT_LT(grid->GetAnchoredPosition().x, before - 50);
    EXPECT_EQ(Order(), "012345678");
    EXPECT_EQ(entries[1]->returns, 0);
    EXPECT_TRUE(stage.controller->GetTouchEnable());

    // Right after a drag the same entry takes no press.
    Player::PutDown("1");
    // A press that is taken enlarges the entry to 1.1, as the last test shows.
    EXPECT_FLOAT_EQ(entries[1]->GetTransform().GetLocalScale().x, 1);
    Player::Lift();
    Rest();

    // Pulled out and back over the list: it returns to its place.
    Player::PutDown("1");
    Player::MoveTo(glm::vec2(200, 500));
    Player::MoveTo(glm::vec2(200, 600));
    EXPECT_TRUE(entries[1]->IsCarried());
    EXPECT_EQ(entries[1]->CurMoveType, entries[1]->m_DefaultDragType);
    // IsOutFrame is false while the entry is away from the list and true once it is over it.
    EXPECT_FALSE(entries[1]->IsOutFrame());
    EXPECT_EQ(Order(), "02345678");
    Player::MoveTo(glm::vec2(250, 384));
    EXPECT_TRUE(entries[1]->IsOutFrame());
    Player::Lift();
    // The place in the order is taken at once, but MoveBackFinish comes only after the entry's way
    // back.
    EXPECT_EQ(Order(), "012345678");
    EXPECT_EQ(entries[1]->returns, 0);
    Rest();
    EXPECT_EQ(entries[1]->returns, 1);
    const auto places = Places();
    EXPECT_EQ(Cells(), places);
    EXPECT_TRUE(stage.controller->GetTouchEnable());
}

TEST_F(ScrollListTest, WhatIsDroppedOutsideStaysAndComesBackWhereItIsDropped) {
    Make({340, 300}, false, 6);
    const glm::vec2 outside(700, 384);
    Player::Drag("1", outside);
    EXPECT_EQ(Order(), "02345");
    Rest();
    EXPECT_EQ(Places(), Cells());
    EXPECT_NEAR(glm::distance(Player::Place("1").pixel, outside), 0, 1);

    // Between "4" and "5", in the second row.
    const glm::vec2 gap = (Player::Place("4").pixel + Player::Place("5").pixel) * 0.5f;
    // Counted from the list's left edge, "4" lies at 5 to 105 and the middle of the gap is at 110.
    // A drop at 100 is still on "4", in its right half, and goes in behind it.
    Player::Drag("1", gap + glm::vec2(-10, 0));
    EXPECT_EQ(Order(), "023415");
    Rest();
    EXPECT_EQ(Places(), Cells());

    // A list that keeps its entries takes them back from anywhere.
    list->Enable_Stay_Outside = false;
    Player::Drag("2", outside);
    Rest();
    EXPECT_EQ(Order(), "023415");
}

TEST_F(ScrollListTest, TheListWinsWhereBothGoTheSameWay) {
    Make({340, 200}, false, 12);
    // Entry 0 now moves the same way as the list scrolls, and entry 1 not at all. So a drag on
    // either has to move the list.
    entries[0]->m_DefaultDragType = DragMoveType::Vertical;
    entries[1]->m_EnableMove = false;
    for (const char* name : {"0", "1"}) {
        const float before = grid->GetAnchoredPosition().y;
        Player::Drag(name, Player::Place(name).pixel + glm::vec2(30, 100));
        EXPECT_GT(grid->GetAnchoredPosition().y, before + 50) << name;
        EXPECT_EQ(Order(), "01234567891011");
        // Back to the top, so that entry 1 is in view for its turn.
        list->ScrollRect()->SetVerticalPosition(1);
        Rest();
    }
}

TEST_F(ScrollListTest, AnEntryHiddenInTheMiddleIsBackInItsPlace) {
    Make({340, 300}, false, 6);
    const auto places = Places();
    for (const bool hidesAll : {false, true}) {
        Player::PutDown("1");
        Player::MoveTo(glm::vec2(500, 380));
        Player::MoveTo(glm::vec2(700, 380));
        ASSERT_TRUE(entries[1]->IsCarried());
        // First the carried entry alone is hidden, then the whole list. Either must end the drag
        // at once, without waiting for the pointer to be lifted.
        SceneObject& hidden = hidesAll ? list->GetObject() : entries[1]->GetObject();
        hidden.SetActive(false);
        EXPECT_TRUE(stage.controller->GetTouchEnable());
        EXPECT_FALSE(list->InDrag);
        EXPECT_EQ(Order(), "012345");
        Player::Lift();
        hidden.SetActive(true);
        Player::Wait(0.5f);
        EXPECT_EQ(Places(), places);
        // And can be used at once.
        Player::PutDown("1");
        EXPECT_FLOAT_EQ(entries[1]->GetTransform().GetLocalScale().x, 1.1f);
        Player::Lift();
    }
}

}  // namespace
}  // namespace game
