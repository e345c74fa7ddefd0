#pragma once

#include <map>
#include <string>
#include <vector>

#include "characters/FNCharacterBody.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "game/data/FNDressItemData.h"
#include "game/data/GameData.h"

namespace game {

// What a character wears: one thing of each category, whose meshes follow the character's bones.
class FNCharacterDress : public Component {
public:
    void OnCreate() override;

    // Gives the character its catalogue and its body.
    void SetCharacter(GameCharacterID id);
    // The catalogue alone.
    void SetType(GameCharacterID id);
    DressType GetType() const { return m_type; }

    // Puts an item on, after everything that it excludes was taken off.
    void AddDress(const FNDressItemData& item);
    void AddDress(const std::vector<FNDressItemData>& items);
    // A designed part in one of its fabrics. Takes nothing off.
    void AddDress(const FNDressItemData& item, int texIndex, int colorIndex);
    // An extra piece by the name of its template, such as a towel.
    void AddDress(const std::string& name);

    void RemoveDress(DressCategory category);
    void RemoveDress(const FNDressItemData& item) { RemoveDress(item.category); }
    void RemoveDress(const std::string& name);
    // Whatever can be seen, but for one category.
    void RemoveAllDress(DressCategory except = DressCategory::None);

    // From a saved outfit: its items, and the basic ones where it has none.
    void SetDress(const std::vector<FNDressItemData>& items);
    // Takes over what has changed between two saved outfits. What was put on in the place of the
    // earlier one's items since then stays, and so do the categories in the making.
    void Follow(const std::vector<FNDressItemData>& before,
                const std::vector<FNDressItemData>& after);
    // The basic items where nothing is worn in their place.
    void AddBasic();
    // What somebody of that catalogue wears who has chosen nothing yet.
    static std::vector<FNDressItemData> BasicItems(DressType type);

    // In the order in which they were put on.
    std::vector<FNDressItemData> GetDressData() const;
    // An empty item where nothing is worn.
    FNDressItemData GetDressItem(DressCategory category) const;
    Ref<SceneObject> GetDressObject(DressCategory category) const;
    // Hides what is worn without taking it off.
    void SetObjectEnable(DressCategory category, bool enable);
    // Only notes the item: what can be seen stays.
    void SetItemData(const FNDressItemData& item);
    // Lets what is worn there sparkle.
    void AddDressEffect(DressCategory category);

    static void changeHairColor(SkinnedMeshRenderer& mesh, const Color& color);

    // She holds no flower any more, whichever was asked for.
    void AddFlower(int) { RemoveFlower(); }
    void RemoveFlower() { RemoveDress("flower"); }

    // Lets all meshes below the character follow its bones.
    void UpdateBindBone();

    Ref<FNCharacterBody> body;
    // What a scene works on, as long as it does.
    std::vector<DressCategory> inTheMaking;

private:
    struct Worn {
        FNDressItemData item;
        Ref<SceneObject> object;  // a tattoo has none
    };

    Worn* Find(DressCategory category);
    const Worn* Find(DressCategory category) const;
    void Note(const FNDressItemData& item, Ref<SceneObject> object);
    // A suit comes with a tie, which makes room for a chosen one.
    void ArrangeTie();
    void CaptureBones();
    void HoldBouquet(const FNDressItemData& item);
    // Below the character, on its render layer; none when the template is missing.
    Ref<SceneObject> LoadBelow(const std::string& path, Transform& parent);
    // The same with all its meshes following the character's bones.
    Ref<SceneObject> LoadWorn(const std::string& path);
    void Bind(SceneObject& model);

    std::vector<Ref<Transform>> m_bones;
    std::vector<Worn> m_worn;
    std::map<std::string, Ref<SceneObject>> m_extras;
    DressType m_type = DressType::Bridge;
};

}  // namespace game
