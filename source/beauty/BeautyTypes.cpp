#include "beauty/BeautyTypes.h"

#include "beauty/paint/FenuMakeupPaintKit.h"
#include "beauty/paint/FenuMakeupShowerhead.h"
#include "kernel/ioc/ContextBindings.h"

namespace game {
namespace {

void BindPaintKit(BaseContext& context, IGameApplication&) {
    context.Injections().Bind<FenuMakeupPaintKit>().CrossContext();
}

}  // namespace

void AddBeautyTypes() {
    Types::Add<FenuMakeupShowerhead>();
}

void AddBeautyBindings() {
    ContextBindings::Add(GameBindings::CustomClass, BindPaintKit);
}

}  // namespace game
