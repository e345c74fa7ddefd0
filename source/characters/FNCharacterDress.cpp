/*
 * Dresses a character by loading models below it and binding their meshes to its own bones. m_worn
 * holds one entry for each category, with the item and its object, in the order of dressing;
 * extras put on by name are kept apart in m_extras. The bones must be captured before the first
 * model is loaded. Note and RemoveDress are where m_worn changes, and both set the suit's neckwear
 * right afterwards. SetDress and Follow build whole outfits out of these single steps.
 */
#include "characters/FNCharacterDress.h"

#include <algorithm>

#include "characters/FNCharacterBoneControl.h"
#include "characters/GameCharacterIDExtensions.h"
#include "game/effects/FenuSkinnedMeshEffect.h"
#include "game/utilities/FNLoad.h"

namespace game {
namespace {

void PutOnLayer(Transform& top, int layer) {
    top.GetObject().SetLayer(layer);
    for (Transform* child : top.GetChildren()) PutOnLayer(*child, layer);
}

}  // namespace

void FNCharacterDress::OnCreate() {
    CaptureBones();
}

// Before any clothes come, whose own bones have the same names.
void FNCharacterDress::CaptureBones() {
    if (!m_bones.empty()) return;
    m_bones = GetComponentsInChildren<Transform>(true);
    PutOnLayer(GetTransform(), GetObject().GetLayer());
}

void FNCharacterDress::SetType(GameCharacterID id) {
    switch (id) {
        case GameCharacterID::Bridge:
            m_type = DressType::Bridge;
            break;
        case GameCharacterID::Bridgroom:
            m_type = DressType::Bridgeroom;
            break;
        case GameCharacterID::Flowergirl:
            m_type = DressType::Flowergirl;
            break;
        // Keeps the type that was set before.
        case GameCharacterID::None:
            break;
    }
}

void FNCharacterDress::SetCharacter(GameCharacterID id) {
    // Does nothing if OnCreate has captured them already; otherwise it must come before the body
    // is loaded below.
    CaptureBones();
    SetType(id);
    const std::string name = GameCharacterIDExtensions::GetBodyName(id);
    // Without a body, tattoos are still noted as worn but not drawn.
    if (name.empty()) return;
    // The body isn't noted in m_worn, so taking off clothes never takes it away.
    if (const Ref<SceneObject> model = LoadWorn(name))
        body = model->GetComponentInChildren<FNCharacterBody>(true);
}

Ref<SceneObject> FNCharacterDress::LoadBelow(const std::string& path, Transform& parent) {
    const Ref<SceneObject> model = FNLoad::LoadSceneObject(path, &parent, true);
    if (model) PutOnLayer(model->GetTransform(), GetObject().GetLayer());
    return model;
}

Ref<SceneObject> FNCharacterDress::LoadWorn(const std::string& path) {
    const Ref<SceneObject> model = LoadBelow(path, GetTransform());
    if (model) Bind(*model);
    return model;
}

// From here on the meshes move with the character's skeleton and not with the bones that came in
// their own model.
void FNCharacterDress::Bind(SceneObject& model) {
    for (const auto& mesh : model.GetComponentsInChildren<SkinnedMeshRenderer>(true))
        mesh->BindTo(m_bones);
}

// Takes in everything below the character: its body, clothes and extras.
void FNCharacterDress::UpdateBindBone() {
    Bind(GetObject());
}

FNCharacterDress::Worn* FNCharacterDress::Find(DressCategory category) {
    const auto found = std::find_if(m_worn.begin(), m_worn.end(), [&](const Worn& worn) {
        return worn.item.category == category;
    });
    return found == m_worn.end() ? nullptr : &*found;
}

const FNCharacterDress::Worn* FNCharacterDress::Find(DressCategory category) const {
    // The other Find changes nothing, and its result goes out as const again.
    return const_cast<FNCharacterDress*>(this)->Find(category);
}

// An item of a category that is already worn takes over the entry's place, so the order of
// dressing stays.
void FNCharacterDress::Note(const FNDressItemData& item, Ref<SceneObject> object) {
    if (Worn* worn = Find(item.category))
        *worn = {item, object};
    else
        m_worn.push_back({item, object});
    ArrangeTie();
}

// The suit's own neckwear shows only while no tie is worn. As this runs after every change, it
// doesn't matter whether the suit or the tie came first.
void FNCharacterDress::ArrangeTie() {
    const Ref<SceneObject> suit = GetDressObject(DressCategory::Suit);
    if (!suit) return;
    if (const Ref<Transform> own = suit->GetTransform().Find("Neckwear"))
        own->GetObject().SetActive(!Find(DressCategory::Tie));
}

void FNCharacterDress::HoldBouquet(const FNDressItemData& item) {
    RemoveDress(item.category);
    const auto bones = GetComponentInChildren<FNCharacterBoneControl>(true);
    // Without a known right hand the bouquet hangs on the character itself. Unlike clothes it
    // isn't bound to the bones but simply follows the transform it hangs on.
    Transform& hand = bones && bones->rightHand ? *bones->rightHand : GetTransform();
    if (const Ref<SceneObject> bouquet = LoadBelow(item.GetTemplatesPath(), hand))
        Note(item, bouquet);
}

void FNCharacterDress::AddDress(const FNDressItemData& item) {
    if (item.category == DressCategory::Bouquets) return HoldBouquet(item);
    // Everything that can't be worn together with the new item comes off first, not just an item
    // of the same category.
    for (DressCategory category : DressCategoryTypeExtensions::GetSlotList(item.category))
        RemoveDress(category);
    // A tattoo is a picture on the skin and has no model, so it is noted with an empty object.
    if (item.category == DressCategory::Tattoo) {
        if (body) body->SetTattoo(item.itemIndex);
        return Note(item, nullptr);
    }
    const Ref<SceneObject> model = LoadWorn(item.GetTemplatesPath());
    // The slots are already cleared by now; when the template is missing they stay empty.
    if (!model) return;
    Note(item, model);
    // An alpha of 0 means that the hair was never dyed and keeps the colour of its model.
    if (item.category != DressCategory::Hair || item.hairColor.a == 0) return;
    // Dyed hair comes back in its colour, also in another scene or run.
    if (const auto mesh = model->GetComponentInChildren<SkinnedMeshRenderer>(true))
        changeHairColor(*mesh, item.hairColor);
}

void FNCharacterDress::AddDress(const std::vector<FNDressItemData>& items) {
    for (const FNDressItemData& item : items) AddDress(item);
}

void FNCharacterDress::AddDress(const FNDressItemData& item, int texIndex, int colorIndex) {
    if (const Ref<SceneObject> model = LoadWorn(item.GetTemplatesPath(texIndex, colorIndex)))
        Note(item, model);
}

void FNCharacterDress::AddDress(const std::string& name) {
    const Ref<SceneObject> model = LoadWorn(name);
    // Checked before the old extra goes, so a name that can't be loaded leaves things as they
    // were.
    if (!model) return;
    RemoveDress(name);
    m_extras[name] = model;
}

void FNCharacterDress::RemoveDress(DressCategory category) {
    Worn* worn = Find(category);
    if (!worn) return;
    if (category == DressCategory::Tattoo && body) body->RemoveTatton();
    if (worn->object) worn->object->Destroy();
    // The entry's distance from the start of the list gives its index. After this line the pointer
    // must not be used.
    m_worn.erase(m_worn.begin() + (worn - m_worn.data()));
    // Only after the entry is gone, or a tie that was just taken off would still count as worn.
    ArrangeTie();
}

void FNCharacterDress::RemoveDress(const std::string& name) {
    const auto extra = m_extras.find(name);
    if (extra == m_extras.end()) return;
    if (extra->second) extra->second->Destroy();
    m_extras.erase(extra);
}

void FNCharacterDress::RemoveAllDress(DressCategory except) {
    // A copy, because RemoveDress takes entries out of m_worn during the loop.
    const auto worn = m_worn;
    // Tattoos have no object and so stay on.
    for (const Worn& one : worn)
        if (one.object && one.item.category != except) RemoveDress(one.item.category);
}

void FNCharacterDress::SetDress(const std::vector<FNDressItemData>& items) {
    AddDress(items);
    // After the items, so that only what the outfit leaves open is filled.
    AddBasic();
    // Only designed gowns have tops, and their fabrics are kept elsewhere.
    const bool hasTop = std::any_of(items.begin(), items.end(), [](const FNDressItemData& item) {
        return item.category == DressCategory::Top;
    });
    if (hasTop) AddDress(FNDressItemData(DressType::Bridge, DressCategory::Dress, 1, 1));
}

// Carries the change from one outfit to another over to the character, but leaves alone what has
// been changed on it since. With hair A before and hair B after, a character in A gets B, while
// one that has hair C by now keeps it.
void FNCharacterDress::Follow(const std::vector<FNDressItemData>& before,
                              const std::vector<FNDressItemData>& after) {
    // As texts, since the colour of hair counts too; empty for a category without an item.
    const auto in = [](const std::vector<FNDressItemData>& outfit, DressCategory category) {
        const auto found = std::ranges::find(outfit, category, &FNDressItemData::category);
        return found == outfit.end() ? std::string() : found->ToString();
    };
    // Taken once at the start, so pieces removed further down don't alter the comparison.
    const std::vector<FNDressItemData> worn = GetDressData(), basic = BasicItems(m_type);
    const auto isAsBefore = [&](DressCategory category) {
        // Categories in inTheMaking never count as unchanged, so they are neither replaced nor
        // removed here.
        if (std::ranges::count(inTheMaking, category)) return false;
        const std::string now = in(worn, category), then = in(before, category);
        // A category missing from the earlier outfit was filled by AddBasic. Basic shoes therefore
        // count as unchanged if that outfit had no shoes, and new shoes may replace them.
        return now == then || (then.empty() && now == in(basic, category));
    };
    std::vector<FNDressItemData> changed;
    for (const FNDressItemData& item : after)
        if (item.ToString() != in(before, item.category) && isAsBefore(item.category))
            changed.push_back(item);
    // Removes what the later outfit no longer has. This comes before SetDress, whose AddBasic then
    // fills the gaps.
    for (const FNDressItemData& item : before)
        if (in(after, item.category).empty() && isAsBefore(item.category))
            RemoveDress(item.category);
    SetDress(changed);
}

// What a character wears where nothing else was chosen. Types other than the two below have no
// basic items, so their gaps stay open.
std::vector<FNDressItemData> FNCharacterDress::BasicItems(DressType type) {
    const auto items = [&](std::initializer_list<DressCategory> categories) {
        std::vector<FNDressItemData> all;
        for (DressCategory category : categories) all.emplace_back(type, category, 1, 1);
        return all;
    };
    if (type == DressType::Bridge)
        return items({DressCategory::Hair, DressCategory::Dress, DressCategory::Shoes});
    if (type == DressType::Bridgeroom)
        return items(
            {DressCategory::Hair, DressCategory::Suit, DressCategory::Body, DressCategory::Shoes});
    return {};
}

void FNCharacterDress::AddBasic() {
    for (const FNDressItemData& item : BasicItems(m_type)) {
        const auto slots = DressCategoryTypeExtensions::GetSlotList(item.category);
        // A single taken slot keeps the basic item off, since AddDress would clear that slot and
        // remove the chosen piece.
        if (std::none_of(slots.begin(), slots.end(),
                         [&](DressCategory category) { return Find(category) != nullptr; }))
            AddDress(item);
    }
}

// In the order of dressing, tattoos included. Extras put on by name are left out.
std::vector<FNDressItemData> FNCharacterDress::GetDressData() const {
    std::vector<FNDressItemData> items;
    for (const Worn& worn : m_worn) items.push_back(worn.item);
    return items;
}

FNDressItemData FNCharacterDress::GetDressItem(DressCategory category) const {
    const Worn* worn = Find(category);
    return worn ? worn->item : FNDressItemData();
}

Ref<SceneObject> FNCharacterDress::GetDressObject(DressCategory category) const {
    const Worn* worn = Find(category);
    return worn ? worn->object : nullptr;
}

void FNCharacterDress::SetObjectEnable(DressCategory category, bool enable) {
    if (const Ref<SceneObject> object = GetDressObject(category)) object->SetActive(enable);
}

// Changes what is recorded and keeps the object on the character, with nothing loaded again.
void FNCharacterDress::SetItemData(const FNDressItemData& item) {
    Note(item, GetDressObject(item.category));
}

void FNCharacterDress::AddDressEffect(DressCategory category) {
    const Ref<SceneObject> object = GetDressObject(category);
    if (!object) return;
    if (const auto mesh = object->GetComponentInChildren<SkinnedMeshRenderer>())
        FenuSkinnedMeshEffect::Create(*mesh);
}

// Colours the mesh alone. GetDressData knows the colour only if the noted item carries it in
// hairColor, and AddDress needs it there to dye the hair again.
void FNCharacterDress::changeHairColor(SkinnedMeshRenderer& mesh, const Color& color) {
    mesh.GetMaterial()->SetColor("_Discolor", color);
}

}  // namespace game
