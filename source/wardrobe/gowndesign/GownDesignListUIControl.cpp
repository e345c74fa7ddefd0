/*
 * Fills the studio's lists for the step at hand and puts what is tapped on the bride. A step
 * signal or a tapped tab sets curStep or m_DressCategory, then Refresh starts UpdateList, which
 * picks a scroll and refills it during its exchange. Taps on items and corsages go through PutOn,
 * taps on fabrics through WearFabrics and UpdateMat; poses, stars and finished steps leave as
 * signals. What is worn is read from the character's dress, and the marks in the item lists are
 * set from it again after a tap.
 */
#include "wardrobe/gowndesign/GownDesignListUIControl.h"

#include <algorithm>

#include "engine/ioc/Injector.h"
#include "engine/routine/Routine.h"
#include "game/analytics/FNBehavior.h"
#include "game/analytics/FNFlurry.h"
#include "game/audio/FNSound.h"
#include "game/guide/FNGuideManager.h"
#include "game/scenes/GameMainController.h"
#include "game/utilities/FNRandom.h"
#include "wardrobe/dressup/DressCategories.h"
#include "wardrobe/dressup/DressData.h"
#include "wardrobe/gowns/GownDesignData.h"
#include "wardrobe/gowns/GownFabric.h"

namespace game {
namespace {

using enum DressCategory;

constexpr int Fabrics = 3;
constexpr float HintSeconds = 5;

Transform& GridOf(const Ref<FNScrollControl>& scroll) {
    return scroll->GridGroup()->GetTransform();
}

}  // namespace

void GownDesignListUIControl::Describe(Fields& fields) {
    GameView::Describe(fields);
    fields("m_CategoryScroll", m_CategoryScroll);
    fields("m_ItemScroll", m_ItemScroll);
    fields("m_EmbroideryScroll", m_EmbroideryScroll);
}

void GownDesignListUIControl::Inject(Injector& injector) {
    GameView::Inject(injector);
    injector(m_CharacterManager);
    injector(m_GameData);
    injector(m_ColorInitSignal);
    injector(m_ColorBarShowSignal);
    injector(dressChange);
    injector(m_ProcessBarAdd);
    injector(m_StepSignal);
    injector(m_StepFinishSignal);
    injector(m_AnimSignal);
}

void GownDesignListUIControl::AddListeners() {
    GameView::AddListeners();
    m_StepSignal->AddListener(this, &GownDesignListUIControl::stepChangeUI);
}

void GownDesignListUIControl::OnFirstFrame() {
    GameView::OnFirstFrame();
    for (DressCategory category : DressData::Instance().GetSceneCategory(m_CurSceneType)) {
        // Belts have their own step, so no tab is made for them or for a category listed after
        // them.
        if (category == Belt) break;
        const auto tab = GownDesignCategoryButton::Create(category, GridOf(m_CategoryScroll));
        if (!tab) continue;
        tab->onCategoryClick =
            Handler<GownDesignCategoryButton&>(this, &GownDesignListUIControl::OnCategoryClick);
        tab->ShowTick(false);
        if (category == Top) OnCategoryClick(*tab);
        m_CategoryBtnList.push_back(tab);
    }
}

// Null while there is no main character; UpdateMat relies on OnFabricClick having checked it.
Ref<FNCharacterDress> GownDesignListUIControl::Dress() const {
    return m_CharacterManager->MainCharacter ? m_CharacterManager->MainCharacter->Dress() : nullptr;
}

void GownDesignListUIControl::OnCategoryClick(GownDesignCategoryButton& tab) {
    if (m_SelectedCategory) m_SelectedCategory->SetUnSeclected();
    m_SelectedCategory = &tab;
    tab.SetSelected();
    // Kept apart from m_DressCategory because the corsage and belt steps overwrite that one; the
    // shape step finds its way back to the open tab through it.
    m_DressCategory = lastSelectedCategory = tab.Category();
    Refresh();
    FNDragButton::Clear();
    WaitForHint();
}

void GownDesignListUIControl::stepChangeUI(GownDesignStepType step) {
    // The step is stored first, since both WaitForHint and the list routine go by it.
    curStep = step;
    WaitForHint();
    switch (step) {
        case GownDesignStepType::Shape:
            m_DressCategory = lastSelectedCategory;
            // The top or bottom may change in this step, so the next fabric must dress her anew
            // and fetch the new materials.
            hasDressed = false;
            return Refresh();
        case GownDesignStepType::Fabric:
            Refresh();
            // The bottom may have changed since the corsage was chosen, and a corsage's number
            // carries its bottom.
            if (GownDesignData::Instance().IsFinished(GownDesignStepType::Corsage)) ReloadCorsage();
            return;
        case GownDesignStepType::Corsage:
            m_DressCategory = Corsage;
            return Refresh();
        case GownDesignStepType::Belts:
            m_DressCategory = Belt;
            return Refresh();
        default:
            return;
    }
}

void GownDesignListUIControl::Refresh() {
    if (m_Update.IsRunning()) {
        StopRoutine(m_Update);
        // The list whose change is cut short gets its scrolling back. This must come before
        // UpdateList runs, which may point curScroll at the other list.
        curScroll->ScrollRect()->SetEnabled(true);
    }
    m_Update = StartRoutine(UpdateList());
}

Routine GownDesignListUIControl::UpdateList() {
    // During the fabric step m_DressCategory still names an earlier list, so the step itself is
    // asked.
    const bool isSingle = m_DressCategory == Belt || m_DressCategory == Corsage ||
                          curStep == GownDesignStepType::Fabric;
    curScroll = isSingle ? m_EmbroideryScroll : m_ItemScroll;
    // The buttons are made inside the exchange, through its callback, which reads the step and
    // category as they are when it runs.
    Routine change = curScroll->Exchange(Handler<>(this, [this] {
        if (curStep == GownDesignStepType::Fabric)
            InitFabric();
        else
            LoadItemList();
    }));
    co_yield change;
}

void GownDesignListUIControl::LoadItemList() {
    m_ButtonList.clear();
    if (m_DressCategory == Corsage) return LoadCorsageList();
    for (const FNDressItemData& item :
         DressData::Instance().GetSortList(m_CurSceneType, m_DressCategory)) {
        const auto button = GownDesignItemButton::Create(GridOf(curScroll), item);
        if (!button) continue;
        button->onDressItemClick =
            Handler<GownDesignItemButton&>(this, &GownDesignListUIControl::OnItemClick);
        m_ButtonList.push_back(button);
    }
    FinishList();
}

// Each is cut for the bottom that is worn.
void GownDesignListUIControl::LoadCorsageList() {
    const int bottom = Dress() ? Dress()->GetDressItem(Bottom).itemIndex : 0;
    const int designs = DressData::Instance().GetCount(m_CurSceneType, Corsage);
    const int colors = DressCategories::GetColorCount(m_CurSceneType, Corsage);
    for (int design = 1; design <= designs; ++design) {
        // Designs 2 and 4 are left out, so a count of 5 offers 1, 3 and 5.
        if (design == 2 || design == 4) continue;
        for (int color = 1; color <= colors; ++color) {
            // The number is the design in hundreds plus the bottom: design 3 for bottom 7 is 307.
            // ReloadCorsage and the corsage button take it apart again, which needs bottom numbers
            // below 100.
            const FNDressItemData item(m_CurSceneType, Corsage, design * 100 + bottom, color);
            const auto button = GownDesignCorsageButton::Create(GridOf(curScroll), item);
            if (!button) continue;
            button->onDressItemClick =
                Handler<GownDesignItemButton&>(this, &GownDesignListUIControl::OnCorsageClick);
            m_ButtonList.push_back(button);
        }
    }
    FinishList();
}

void GownDesignListUIControl::FinishList() {
    curScroll->InitSize();
    curScroll->SetGridEnable(true);
    CheckSetselected();
}

// Marks are set both ways, so the button of the item just taken off loses its own.
void GownDesignListUIControl::CheckSetselected() {
    if (!Dress()) return;
    const FNDressItemData worn = Dress()->GetDressItem(m_DressCategory);
    for (const Ref<GownDesignItemButton>& button : m_ButtonList)
        if (button) button->SetSelected(button->ItemData() == worn);
}

void GownDesignListUIControl::OnItemClick(GownDesignItemButton& button) {
    const Ref<FNCharacterDress> dress = Dress();
    // The finished gown is kept already, while its last list still slides away.
    if (!dress || curStep == GownDesignStepType::Ending) return;
    const FNDressItemData item = button.ItemData();
    // A tap on a worn top or bottom leaves it on, as only sleeves and belts can be taken off here.
    if (!(dress->GetDressItem(item.category) == item)) {
        PutOn(item);
        FinishCategory(item.category);
        TakePose(item);
    } else if (item.category == Sleeve || item.category == Belt) {
        dress->RemoveDress(item);
        m_ColorBarShowSignal->Dispatch(false);
    }
    dress->AddBasic();
    CheckSetselected();
    WaitForHint();
}

// Shared by items and corsages. The item is added before the signals go out, so that listeners
// find it on the dress.
void GownDesignListUIControl::PutOn(const FNDressItemData& item) {
    const Ref<FNCharacterDress> dress = Dress();
    dress->AddDress(item);
    m_ColorInitSignal->Dispatch(item);
    PlayStar(item);
    dressChange->Dispatch(item.category);
    m_ColorBarShowSignal->Dispatch(true);
    dress->AddDressEffect(item.category);
    FNSound::Play(GameAudioType::Character_Change_Dress);
}

// A gown has its shape with a top and a bottom.
void GownDesignListUIControl::FinishCategory(DressCategory category) {
    // The insert tells whether the category is new, so a second top doesn't tick and finish again.
    if (category == Belt || !m_FinishCategoryList.insert(category).second) return;
    for (const auto& tab : m_CategoryBtnList)
        if (tab && tab->Category() == category) tab->ShowTick(true);
    // Sleeves get a tick but aren't needed. Top and bottom may come in either order; the later one
    // finishes the step.
    if (!m_FinishCategoryList.contains(Top) || !m_FinishCategoryList.contains(Bottom)) return;
    FNFlurry::Count(FNBehavior::FirstFlowFinished()
                        ? "GownDesign_Stage_2_completed"
                        : "First_Time_Flow_GownDesign_Stage_2_completed");
    m_StepFinishSignal->Dispatch(GownDesignStepType::Shape);
}

// A tap or a new step hides the hand and starts the seconds over; outside the shape step no new
// wait begins.
void GownDesignListUIControl::WaitForHint() {
    StopRoutine(m_Hint);
    if (const auto guide = GameMainController::Guide()) guide->HideHandClick();
    if (curStep == GownDesignStepType::Shape) m_Hint = StartRoutine(ShowMissing());
}

// Who has chosen a top may not guess that there is a second list, without which nothing goes on.
Routine GownDesignListUIControl::ShowMissing() {
    co_yield Seconds(HintSeconds);
    for (const auto& tab : m_CategoryBtnList) {
        const DressCategory category = tab ? tab->Category() : None;
        if ((category != Top && category != Bottom) || m_FinishCategoryList.contains(category))
            continue;
        const auto guide = GameMainController::Guide();
        // If the missing list is open already, no hand is shown, but the search still ends: with
        // neither chosen and the top's tab open and first in the row, the bottom isn't pointed at
        // yet.
        if (category != m_DressCategory && guide)
            guide->ShowHandClick(tab->GetTransform().GetPosition());
        co_return;
    }
}

void GownDesignListUIControl::TakePose(const FNDressItemData& item) {
    GownDesignData& design = GownDesignData::Instance();
    switch (item.category) {
        case Top:
            curAnimData = m_GameData->CA_GownDesign_Top;
            design.recordTopData = item;
            CountWorn("First_Time_Flow_GownDesign_Stage_2_selected_top",
                      "GownDesign_Stage_2_Complete_Top");
            break;
        case Bottom:
            curAnimData = m_GameData->CA_GownDesign_Bottom;
            design.recordBottomData = item;
            CountWorn("First_Time_Flow_GownDesign_Stage_2_selected_skirt",
                      "GownDesign_Stage_2_Complete_Skirt");
            break;
        case Sleeve:
            curAnimData = m_GameData->CA_GownDesign_Sleeve;
            CountWorn("First_Time_Flow_GownDesign_Stage_2_selected_sleeves",
                      "GownDesign_Stage_2_Complete_Sleeves");
            break;
        default:
            RandomAnim();
            CountWorn(nullptr, "GownDesign_Stage_5_tiara_selected");
            break;
    }
    m_AnimSignal->Dispatch(curAnimData);
}

void GownDesignListUIControl::OnCorsageClick(GownDesignItemButton& button) {
    const Ref<FNCharacterDress> dress = Dress();
    if (!dress) return;
    const FNDressItemData item = button.ItemData();
    if (dress->GetDressItem(Corsage) == item) {
        dress->RemoveDress(item);
        // Forgotten as well, or ReloadCorsage would bring back what was taken off.
        m_Corsage = {};
    } else {
        PutOn(item);
        RandomAnim();
        m_FinishCategoryList.insert(Corsage);
        m_AnimSignal->Dispatch(curAnimData);
        CountWorn(nullptr, "GownDesign_Stage_4_decoration_selected");
        m_Corsage = item;
    }
    CheckSetselected();
}

// The chosen design comes back in the cut for the present bottom.
void GownDesignListUIControl::ReloadCorsage() {
    const Ref<FNCharacterDress> dress = Dress();
    if (!dress || m_Corsage.itemIndex == 0) return;
    // Only the last two digits are exchanged: 307 with bottom 4 worn becomes 307 + 4 - 7 = 304,
    // design 3 as before.
    m_Corsage.itemIndex += dress->GetDressItem(Bottom).itemIndex - m_Corsage.itemIndex % 100;
    // Put on directly and not through PutOn, so its stars, signals and sound are left out.
    if (!(dress->GetDressItem(Corsage) == m_Corsage)) dress->AddDress(m_Corsage);
}

void GownDesignListUIControl::InitFabric() {
    for (int texture = 1; texture <= Fabrics; ++texture) {
        for (int color = 1; color <= GownFabric::Colors; ++color) {
            const auto button =
                GownDesignFabricButton::Create(texture, color, GridOf(m_EmbroideryScroll));
            if (!button) continue;
            button->onFabricClick =
                Handler<GownDesignFabricButton&>(this, &GownDesignListUIControl::OnFabricClick);
            button->SetUnSelected();
            // The fabric chosen before is applied again while the list is built, which also
            // carries it over to a changed top or bottom. Both indices start at 0, outside the
            // loops, so the first time none is chosen.
            if (texture == curTexIndex && color == curColorIndex) OnFabricClick(*button);
        }
    }
    m_EmbroideryScroll->InitSize();
    m_EmbroideryScroll->SetGridEnable(true);
}

void GownDesignListUIControl::OnFabricClick(GownDesignFabricButton& button) {
    if (!Dress()) return;
    if (m_SelectedFabric) m_SelectedFabric->SetUnSelected();
    m_SelectedFabric = &button;
    button.SetSelected();
    // Only the first fabric after a shape step changes the models; later ones repaint the
    // materials kept from then.
    if (!std::exchange(hasDressed, true)) WearFabrics();

    GownDesignData& design = GownDesignData::Instance();
    design.curTexId = curTexIndex = button.Texture();
    design.curColorId = curColorIndex = button.ColorId();
    UpdateMat();
    if (!design.IsFinished(GownDesignStepType::Fabric))
        m_StepFinishSignal->Dispatch(GownDesignStepType::Fabric);
    RandomAnim();
    CountWorn(nullptr, "GownDesign_Stage_3_fabric_selected");
    m_AnimSignal->Dispatch(curAnimData);
}

void GownDesignListUIControl::WearFabrics() {
    const Ref<FNCharacterDress> dress = Dress();
    const auto wear = [&](DressCategory category) -> Ref<SkinnedMeshRenderer> {
        // Read before the removal, as the same item is put back on.
        const FNDressItemData item = dress->GetDressItem(category);
        dress->RemoveDress(category);
        dress->AddDress(item, 1, 1);
        const Ref<SceneObject> object = dress->GetDressObject(category);
        return object ? object->GetComponentInChildren<SkinnedMeshRenderer>() : nullptr;
    };
    const auto top = wear(Top), bottom = wear(Bottom);
    // The top gives a single material, the bottom a whole set. A model that isn't found gives null
    // or an empty set.
    topMat = top ? top->GetMaterial() : nullptr;
    bottomMat = bottom ? bottom->GetMaterials() : std::vector<std::shared_ptr<Material>>();
}

void GownDesignListUIControl::UpdateMat() {
    GownFabric::UpdateMat(topMat, bottomMat, curTexIndex, curColorIndex);
    Dress()->AddDressEffect(Bottom);
    Dress()->AddDressEffect(Top);
    FNSound::Play(GameAudioType::Character_Change_Dress);
}

// Each thing brings its stars once.
void GownDesignListUIControl::PlayStar(const FNDressItemData& item) {
    if (std::count(m_DressHistory.begin(), m_DressHistory.end(), item) > 0) return;
    m_DressHistory.push_back(item);
    m_ProcessBarAdd->Dispatch(
        m_GameData->GetSceneStar(GameSceneID::Dress, SceneStarState::Released));
}

// Now and then the pose of before.
void GownDesignListUIControl::RandomAnim() {
    const AnimationPtr poses[] = {m_GameData->CA_GownDesign_Pose3, m_GameData->CA_GownDesign_Pose4,
                                  m_GameData->CA_GownDesign_Bumanyi, curAnimData, curAnimData};
    // The five places have indexes 0 to 4. The last two both hold the present pose, which gives it
    // twice the weight of a single new one.
    curAnimData = poses[FNRandom::Range(0, 5)];
}

// During the first flow every time, later once a visit.
void GownDesignListUIControl::CountWorn(const char* firstFlow, const char* later) {
    // A null firstFlow means that nothing is counted during the first flow, as for belts, corsages
    // and fabrics. Later the event's name goes into m_Counted, whose insert fails the second time.
    const bool isLater = FNBehavior::FirstFlowFinished();
    const char* event = isLater ? later : firstFlow;
    if (event && (!isLater || m_Counted.insert(event).second)) FNFlurry::Count(event);
}

}  // namespace game
