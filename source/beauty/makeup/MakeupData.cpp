/*
 * Builds the whole offer of the makeup table from one constant table. The constructor walks the
 * rows in order and turns each into a category, with its paths, clips and way of painting, and
 * then into its items, whose class depends on the row. Paths are put together from the word of the
 * row and the number of the picture, so a new item needs files that follow the same pattern. Items
 * point back to their category, which therefore has to stay at its address.
 */
#include "beauty/makeup/MakeupData.h"

#include <fmt/format.h>

#include "game/data/GameData.h"

namespace game {
namespace {

using enum MakeupToolDirection;
using Clip = const AnimationPtr CharacterClips::*;

// The painting half of a row, which CreatePaintData_PaintTexture copies into the category. The
// mask decides whether a row is painted at all, so it is the one field to test before the others
// mean anything.
struct PaintRow {
    const char* mask;
    int layer;
    float offset, angle;
    MakeupToolDirection direction;
    bool facesCamera;
    bool hasTools;  // pictures other than the icons
};

// One category as plain data. The clips are pointers to members, not clips, so the table can be
// built without GameData; MakeCategory looks them up there. The numbers in items name picture
// files and may have gaps, while an item's index is its position in this list.
struct Row {
    MakeupCategoryType type;
    MakeupTargetType target;
    const char* word;
    float iconOffset;
    const char* tip;
    Clip start, end;
    std::vector<int> items;
    bool hasDefault, isBig;
    PaintRow paint;  // without a mask: not painted
};

// Built once, at the first call. The order of the rows becomes the order of CategoryList. The
// values are matched to the fields of Row by position, so a new field has to be added at the same
// place in each row.
const std::vector<Row>& Rows() {
    using Category = MakeupCategoryType;
    using Target = MakeupTargetType;
    constexpr Clip closeEyes = &CharacterClips::CA_Makeup_face_closeeyes;
    constexpr Clip openEyes = &CharacterClips::CA_Makeup_face_openeyes;
    constexpr Clip stay = &CharacterClips::CA_Makeup_face_stay;
    constexpr Clip standBy = &CharacterClips::CA_Makeup_face_standby;
    static const std::vector<Row> rows = {
        {Category::Eyebrow,
         Target::Eyebrow,
         "eyebrow",
         50,
         "",
         nullptr,
         nullptr,
         {1, 4, 8, 9, 11, 12, 13, 14, 15, 17},
         true,
         true,
         {}},
        {Category::Eyecolor,
         Target::Eyecolor,
         "eyecolor",
         28,
         "",
         nullptr,
         nullptr,
         {0, 1, 2, 3, 4, 6, 9, 10, 11, 12},
         true,
         false,
         {}},
        {Category::Eyeshadow,
         Target::Eyelid,
         "eyeshadow",
         50,
         "eyeshadow",
         closeEyes,
         openEyes,
         {1, 2, 3, 4, 5, 7, 8, 11},
         false,
         true,
         {"eyeshadow", 0, 74, 35, Up, true, true}},
        {Category::Eyeline,
         Target::Eyelid,
         "eyeline",
         50,
         "eyeline",
         closeEyes,
         openEyes,
         {1, 2, 5, 6, 7, 8, 9, 10},
         false,
         false,
         {"eyeshadow", 1, 105, 35, Left, true, false}},
        {Category::Eyelash,
         Target::Eyelash,
         "eyelash",
         50,
         "",
         nullptr,
         nullptr,
         {1, 2, 3, 4, 7, 10, 11, 12},
         true,
         false,
         {}},
        {Category::Lipstick,
         Target::Lip,
         "lipstick",
         50,
         "lip",
         stay,
         standBy,
         {1, 2, 3, 4, 5, 6, 7, 8},
         false,
         false,
         {"lip", 0, 75, 55, Left, true, false}},
        {Category::Lipgloss,
         Target::Lip,
         "lipgloss",
         50,
         "lip",
         stay,
         standBy,
         {1, 2, 3, 4, 5, 6, 7, 12},
         false,
         false,
         {"lip", 0, 80, 55, Up, true, true}},
        {Category::Cheek,
         Target::Cheek,
         "cheek",
         60,
         "cheek",
         stay,
         standBy,
         {1, 2, 3, 4, 5, 6, 7, 8},
         false,
         true,
         {"cheek", 0, 31, 35, Up, false, true}},
        {Category::Painting,
         Target::Painting,
         "painting",
         50,
         "",
         nullptr,
         standBy,
         {1, 2, 3, 4, 5, 6, 7, 8},
         false,
         true,
         {}},
    };
    return rows;
}

// Matched by position to the items of the cheek row, eight of each. A ninth item there needs a
// ninth colour here, or MakeItem reads past the end.
constexpr Color32 BlushColors[] = {{255, 220, 125, 255}, {255, 184, 122, 255}, {255, 155, 124, 255},
                                   {255, 123, 126, 255}, {255, 124, 161, 255}, {255, 124, 239, 255},
                                   {182, 122, 254, 255}, {244, 87, 141, 255}};

// The third eyebrow has index 2 and number 8, which is padded to 008: its icon is
// makeup_item_icon/eyebrow/makeup_eyebrow_008 and its texture textures/makeup/eyebrow/eyebrow_008.
std::unique_ptr<MakeupItemData> MakeItem(const Row& row, std::size_t index) {
    const std::string folder = fmt::format("makeup_item_icon/{0}/makeup_{0}_", row.word);
    const std::string number = fmt::format("{:03}", row.items[index]);
    const std::string textures = fmt::format("textures/makeup/{0}/{0}", row.word);
    std::unique_ptr<MakeupItemData> item;
    // Asked before hasTools, which is set for the cheek row too; the other way round its items
    // would lose their colours.
    if (row.type == MakeupCategoryType::Cheek) {
        auto powder = std::make_unique<MakeupItemData_ToolColor>();
        powder->m_Color = BlushColors[index];
        powder->m_ToolImgPath = folder + "shua_" + number;
        // Without a number, since the blushes share one texture and differ by colour. As the path
        // is now filled, the numbered one below is not put in its place.
        powder->texturePath = textures;
        item = std::move(powder);
    } else if (row.paint.hasTools) {
        auto tool = std::make_unique<MakeupItemData_Tool>();
        tool->m_ToolImgPath = folder + "shua_" + number;
        item = std::move(tool);
    } else if (row.paint.mask) {
        // Painted without a tool picture, as with the eyeline and the lipstick, so ToolPath falls
        // back to the icon.
        item = std::make_unique<MakeupItemData_Paint>();
    } else {
        item = std::make_unique<MakeupItemData>();
    }
    if (item->texturePath.empty()) item->texturePath = textures + "_" + number;
    item->iconPath = folder + number;
    item->index = static_cast<int>(index);
    return item;
}

// The row must have a mask. Rows may name the same one: eyeshadow and eyeline both get
// mask/eyeshadow_mask but paint on layers 0 and 1.
std::shared_ptr<const MakeupCategoryPaintData> CreatePaintData_PaintTexture(const Row& row) {
    auto data = std::make_shared<MakeupCategoryPaintData_PaintTexture>();
    data->paintMaskPath = fmt::format("mask/{}_mask", row.paint.mask);
    data->paintBrushPath = "brush/brush";
    data->paintLayerId = row.paint.layer;
    data->paintBlendColor = row.type == MakeupCategoryType::Cheek;
    data->toolDragOffset = {0, row.paint.offset, 0};
    data->toolDragAngle = row.paint.angle;
    data->toolDirection = row.paint.direction;
    data->faceToCameraWhenPaint = row.paint.facesCamera;
    return data;
}

// The category must already be where it will stay, as its items keep a bare pointer to it. The
// default is a bare pointer as well, but the list holds owning pointers, so the item does not move
// when the list grows.
void InitItemDatas(MakeupCategoryTypeData& category, const Row& row) {
    for (std::size_t i = 0; i < row.items.size(); ++i) {
        category.itemList.push_back(MakeItem(row, i));
        category.itemList.back()->belongCategoryData = &category;
    }
    // The first item is the default, so a row with hasDefault needs at least one item. In the
    // other rows both pointers stay null and nothing is chosen at first.
    if (row.hasDefault) category.defaultItemData = category.itemList.front().get();
    category.selectedItemData = category.defaultItemData;
    category.isBigItem = row.isBig;
}

std::unique_ptr<MakeupCategoryTypeData> MakeCategory(const Row& row) {
    auto category = std::make_unique<MakeupCategoryTypeData>();
    category->type = row.type;
    category->targetType = row.target;
    category->iconPath = fmt::format("makeup_category_icon/makeup_icon_{}", row.word);
    category->iconSelectedPath = category->iconPath + "_xz";
    category->iconOffset = row.iconOffset;
    // An empty word leaves the path empty, which stands for no tip. Likewise a null clip leaves
    // its animation unset: the painting row has an end clip but no start clip.
    if (*row.tip) category->tipPath = fmt::format("tip/makeup_tip_{}", row.tip);
    const GameData& clips = GameData::Instance();
    if (row.start) category->paintStartAnim = clips.*row.start;
    if (row.end) category->paintEndAnim = clips.*row.end;
    // One constant object serves all categories that are not painted, since it holds nothing but
    // the paint type.
    static const auto change = std::make_shared<const MakeupCategoryPaintData_ChangeTexture>();
    if (row.paint.mask)
        category->paintData = CreatePaintData_PaintTexture(row);
    else
        category->paintData = change;
    InitItemDatas(*category, row);
    return category;
}

}  // namespace

MakeupData::MakeupData() {
    for (const Row& row : Rows()) m_CategoryList.push_back(MakeCategory(row));
}

}  // namespace game
