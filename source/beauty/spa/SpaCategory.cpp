#include "beauty/spa/SpaCategory.h"

namespace game {
namespace {

struct Step {
    SpaCategory category;
    const char* icon;
    const char* plant;
    const char* mask;
    SpaCategory next;
};

constexpr Step Steps[] = {
    {SpaCategory::Cleanser, "facialcleanser", "cleaner", "Spa/cleanser_002", SpaCategory::Mask},
    {SpaCategory::Mask, "creammask", "mask", "Spa/mask_004", SpaCategory::Pimple},
    {SpaCategory::Pimple, "acnepopper", "pimple", "", SpaCategory::Nosestrip},
    {SpaCategory::Nosestrip, "cleansingstrip", "nosestrip", "Spa/noseStrip_001",
     SpaCategory::Steam},
    {SpaCategory::Steam, "facesteamer", "steam", "Spa/steam_001", SpaCategory::Pouch},
    {SpaCategory::Pouch, "eyedark", "pouch", "Spa/pouch_001", SpaCategory::Concealer},
    {SpaCategory::Concealer, "concealer", "concealer", "Spa/concealer", SpaCategory::Perfume},
    {SpaCategory::Perfume, "perfume", "perfume", "", SpaCategory::Perfume},
};

const Step* Find(SpaCategory category) {
    for (const Step& step : Steps)
        if (step.category == category) return &step;
    return nullptr;
}

}  // namespace

std::string SpaCategoryExtensions::GetSpriteName_Normal(SpaCategory category) {
    const Step* step = Find(category);
    return step ? std::string("spa_category/spa_category_") + step->icon : "null";
}

std::string SpaCategoryExtensions::GetSpriteName_Selected(SpaCategory category) {
    return Find(category) ? GetSpriteName_Normal(category) + "_xz" : "null";
}

std::string SpaCategoryExtensions::GetPlantName(SpaCategory category) {
    const Step* step = Find(category);
    return step ? std::string("spa_plant/") + step->plant : "";
}

std::string SpaCategoryExtensions::GetMaskName(SpaCategory category) {
    const Step* step = Find(category);
    return step ? step->mask : "";
}

SpaCategory SpaCategoryExtensions::GetNext(SpaCategory category) {
    const Step* step = Find(category);
    return step ? step->next : SpaCategory::None;
}

}  // namespace game
