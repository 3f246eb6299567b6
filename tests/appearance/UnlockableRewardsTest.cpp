#include "appearance/ZORVisualCustomizationUnlockableRewards.h"

#include <gtest/gtest.h>

#include "cards/ZORCustomizationOptions.h"
#include "engine/core/Encoding.h"
#include "engine/render/Texture.h"
#include "engine/scene/RectTransform.h"
#include "engine/ui/RawImage.h"
#include "foundation/ZORDictionaryStorage.h"
#include "foundation/ZORRestoreSalt.h"
#include "harness/TableGame.h"

namespace ZOR {

class UnlockableRewardsTest : public testing::Test {
 protected:
  bool IsOffered(int32_t back) const { return game.looks().GetCardBackForId(back)->IsActive(); }

  TableGame game{"AS 2S 3S 4S 5S 6S -- AH 2H 3H 4H 5H 6H -- AC 2C 3C 4C 5C -- 6C AD 2D 3D 4D 5D 6D --"};
  std::shared_ptr<ZORVisualCustomizationUnlockableRewards> rewards =
      engine::Make<ZORVisualCustomizationUnlockableRewards>();
};

TEST_F(UnlockableRewardsTest, AreOfferedOnceTheyAreWonAndStaySo) {
  EXPECT_FALSE(IsOffered(8));
  EXPECT_TRUE(rewards->AttemptToUnlockCardBackReward("CardBackHarbour", false));
  EXPECT_FALSE(rewards->AttemptToUnlockCardBackReward("CardBackHarbour", false));
  EXPECT_FALSE(rewards->AttemptToUnlockCardBackReward("CardBackOfNobody", false));
  rewards->AttemptToUnlockDynamicReward(ZORVisualCustomizationRewardType::Background, 4);
  EXPECT_TRUE(IsOffered(8));
  EXPECT_TRUE(rewards->DoesDefinitionNeedToBeSeen(*game.looks().GetCardBackForId(8)));

  ZORDictionaryStorage storage;
  rewards->SaveMyData(storage);
  EXPECT_EQ(storage.GetString("ZORVisualCustomizationUnlockableRewards", ""), "CardBackHarbour=1,DYNAMICREWARD%1%4=1");
  game.looks().GetCardBackForId(8)->IsActive(false);
  game.looks().GetBackgroundForId(4)->IsActive(false);
  engine::Make<ZORVisualCustomizationUnlockableRewards>()->LoadMyData(storage);
  EXPECT_TRUE(IsOffered(8));
  EXPECT_FALSE(IsOffered(9));
  EXPECT_TRUE(game.looks().GetBackgroundForId(4)->IsActive());
}

TEST_F(UnlockableRewardsTest, TheirBoxShowsThemInTheirOwnShape) {
  rewards->AttemptToUnlockCardBackReward("CardBackHarbour", true);
  game.Run(0.5);
  const auto picture = Game::Find("Picture");
  ASSERT_TRUE(picture);
  const auto& texture = *picture->GetComponent<engine::RawImage>()->texture();
  const glm::vec2 size = picture->rectTransform()->size();
  EXPECT_NEAR(size.x / size.y, static_cast<float>(texture.width()) / static_cast<float>(texture.height()), 0.01f);
}

TEST_F(UnlockableRewardsTest, ComeBackByALinkThatWasDecodedOnceOrTwice) {
  const std::string code = engine::ToBase64(engine::Gzip("CardBackOrchard|CardBackOfNobody|CardBackLantern"));
  const std::string hash = ZORRestoreSalt{"UnlockableRewards", 15}.CalcHash(code);
  rewards->AttemptRewardRestoreAFromUrl(code, "another");
  EXPECT_FALSE(IsOffered(9));
  rewards->AttemptRewardRestoreAFromUrl(code, hash);
  EXPECT_TRUE(IsOffered(9) && IsOffered(10));
  game.looks().GetCardBackForId(9)->IsActive(false);
  rewards->AttemptRewardRestoreAFromUrl(engine::PercentEncode(code), hash);
  EXPECT_TRUE(IsOffered(9));
}

}  // namespace ZOR
