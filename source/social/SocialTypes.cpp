#include "social/SocialTypes.h"

#include "engine/object/Types.h"
#include "social/NullSocialNetworkProvider.h"

namespace game {

void AddSocialTypes() {
    Types::Add<ISocialNetworkService>();
    Types::Add<NullSocialNetworkProvider, ISocialNetworkService>();
}

}  // namespace game
