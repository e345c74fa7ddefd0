#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include <glm/vec3.hpp>

#include "engine/object/Object.h"
#include "engine/render/Color32.h"
#include "game/data/FNAnimationData.h"

namespace game {

enum class MakeupCategoryType {
    None = 0,
    Eyebrow = 1,
    Eyecolor = 2,
    Eyelash = 3,
    Eyeline = 4,
    Eyeshadow = 5,
    Lipgloss = 6,
    Lipstick = 7,
    Cheek = 8,
    Painting = 9,
};

// The part of the face that a category works on.
enum class MakeupTargetType {
    None = 0,
    Eyebrow = 1,
    Eyecolor = 2,
    Eyelash = 3,
    Eyelid = 4,
    Lip = 5,
    Cheek = 6,
    Painting = 7,
};

// Whether an item takes the place of a texture, or is painted on with the finger.
enum class MakeupPaintType { ChangeTexture = 0, PaintTexture = 1 };

// Where the picture of a tool points.
enum class MakeupToolDirection { Up = 0, Down = 1, Left = 2, Right = 3 };

struct MakeupCategoryTypeData;

// Something to choose in the list of a category.
struct MakeupItemData {
    virtual ~MakeupItemData() = default;

    MakeupCategoryTypeData* belongCategoryData = nullptr;
    std::string iconPath, texturePath;
    int index = 0;
};

// One that is painted on. The player holds its icon, unless it has a tool of its own.
struct MakeupItemData_Paint : MakeupItemData {
    virtual const std::string& ToolPath() const { return iconPath; }
};

// One that is painted on with a tool of its own, if it names any.
struct MakeupItemData_Tool : MakeupItemData_Paint {
    const std::string& ToolPath() const override {
        return m_ToolImgPath.empty() ? iconPath : m_ToolImgPath;
    }

    std::string m_ToolImgPath;
};

// One that gives its colour to a texture that it shares with others.
struct MakeupItemData_ToolColor : MakeupItemData_Tool {
    const Color32& BlendColor() const { return m_Color; }

    Color32 m_Color;
};

// How the items of a category come onto the face.
struct MakeupCategoryPaintData {
    explicit MakeupCategoryPaintData(MakeupPaintType type) : paintType(type) {}

    MakeupPaintType paintType;
};

struct MakeupCategoryPaintData_ChangeTexture : MakeupCategoryPaintData {
    MakeupCategoryPaintData_ChangeTexture()
        : MakeupCategoryPaintData(MakeupPaintType::ChangeTexture) {}
};

struct MakeupCategoryPaintData_PaintTexture : MakeupCategoryPaintData {
    MakeupCategoryPaintData_PaintTexture()
        : MakeupCategoryPaintData(MakeupPaintType::PaintTexture) {}

    std::string paintMaskPath;  // where paint may land
    std::string paintBrushPath;
    int paintLayerId = 0;
    bool paintBlendColor = false;  // the items bring colours
    // How the tool lies beside the finger, which would hide the paint otherwise.
    glm::vec3 toolDragOffset{0};
    float toolDragAngle = 0;
    MakeupToolDirection toolDirection = MakeupToolDirection::Up;
    bool faceToCameraWhenPaint = false;
};

// A category of the makeup table with its items.
struct MakeupCategoryTypeData {
    bool IsPainted() const { return paintData->paintType == MakeupPaintType::PaintTexture; }
    // Of a category that is painted.
    const MakeupCategoryPaintData_PaintTexture& PaintTexture() const {
        return static_cast<const MakeupCategoryPaintData_PaintTexture&>(*paintData);
    }

    MakeupCategoryType type = MakeupCategoryType::None;
    MakeupTargetType targetType = MakeupTargetType::None;
    std::string iconPath, iconSelectedPath;
    float iconOffset = 0;  // of the icons in the list
    std::string tipPath;   // empty without a tip
    std::shared_ptr<const MakeupCategoryPaintData> paintData;
    AnimationPtr paintStartAnim, paintEndAnim;
    std::vector<std::unique_ptr<MakeupItemData>> itemList;
    // What counts when the player takes the choice back, and what is chosen. Perhaps none.
    MakeupItemData* defaultItemData = nullptr;
    MakeupItemData* selectedItemData = nullptr;
    bool isBigItem = false;
};

// All that the makeup table offers. It remembers the choices as long as the game runs.
class MakeupData : public Object {
public:
    MakeupData();

    // In the order of the list.
    const std::vector<std::unique_ptr<MakeupCategoryTypeData>>& CategoryList() const {
        return m_CategoryList;
    }
    // Makeup brings no prize of its own.
    int winIncrease() const { return 0; }
    void clearWinIncrease() {}

private:
    std::vector<std::unique_ptr<MakeupCategoryTypeData>> m_CategoryList;
};

}  // namespace game
