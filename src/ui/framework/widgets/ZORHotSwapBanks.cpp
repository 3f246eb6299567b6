#include "daily/ZORDailyChallengeStatus.h"
#include "engine/assets/DefinitionType.h"
#include "ui/framework/widgets/ButtonImages.h"
#include "ui/framework/widgets/CrownImages.h"
#include "ui/framework/widgets/LeaderboardImages.h"
#include "ui/framework/widgets/SelectedImages.h"
#include "ui/framework/widgets/SettingsIconType.h"
#include "ui/framework/widgets/ToastImages.h"
#include "ui/framework/widgets/TrophyImages.h"
#include "ui/framework/widgets/WinningDealImages.h"
#include "ui/framework/widgets/ZORHotSwapBank.h"

namespace ZOR {

ENGINE_DEFINITION(ZORHotSwapImageBank)
ENGINE_DEFINITION(ZORHotSwapTextureBank)
ENGINE_DEFINITION(ZORHotSwapTextGraphicDefinitionBank)

using ZORButtonImagesBank = ZORTypedHotSwapImageBank<ButtonImages>;
using ZORChallengeSolvedImageBank = ZORTypedHotSwapImageBank<ZORDailyChallengeStatus>;
using ZORCrownImageBank = ZORTypedHotSwapImageBank<CrownImages>;
using ZORLeaderboardImageBank = ZORTypedHotSwapImageBank<LeaderboardImages>;
using ZORSelectedImageBank = ZORTypedHotSwapImageBank<SelectedImages>;
using ZORSettingsIconBank = ZORTypedHotSwapImageBank<SettingsIconType>;
using ZORToastImageBank = ZORTypedHotSwapImageBank<ToastImages>;
using ZORTrophyImageBank = ZORTypedHotSwapImageBank<TrophyImages>;
using ZORTrophyTextureBank = ZORTypedHotSwapTextureBank<TrophyImages>;
using ZORWinningDealImageBank = ZORTypedHotSwapImageBank<WinningDealImages>;

ENGINE_DEFINITION(ZORButtonImagesBank)
ENGINE_DEFINITION(ZORChallengeSolvedImageBank)
ENGINE_DEFINITION(ZORCrownImageBank)
ENGINE_DEFINITION(ZORLeaderboardImageBank)
ENGINE_DEFINITION(ZORSelectedImageBank)
ENGINE_DEFINITION(ZORSettingsIconBank)
ENGINE_DEFINITION(ZORToastImageBank)
ENGINE_DEFINITION(ZORTrophyImageBank)
ENGINE_DEFINITION(ZORTrophyTextureBank)
ENGINE_DEFINITION(ZORWinningDealImageBank)

}  // namespace ZOR
