#include "care/ZORUserDataRightsConfirmationController.h"
#include "care/ZORUserDataRightsFlags.h"
#include "care/ZORUserDataRightsOptOutController.h"
#include "care/ZORUserDataRightsRequestStatusController.h"
#include "care/ZORUserDataRightsRevokedController.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "foundation/ZORStringBackedAsset.h"
#include "harness/ScreenGame.h"
#include "ui/framework/localisation/ZORLocKeys.h"
#include "ui/framework/localisation/ZORLocalization.h"

namespace ZOR {
namespace {

using Key = LocKey::ZOR;

template <class Screen>
engine::Ref<Screen> Create(const char* file) {
  return QuarrowUIManager::gameInstance()->InstantiateMultiLayoutUI<Screen>(
      ZORStringBackedAsset(std::string("Resources/screens/privacy/") + file));
}

std::string Text(Key key) {
  return ZORLocalization::Get(key);
}

TEST(DataRightsScreensTest, LookRightEverywhere) {
  OnEveryScreen([](const engine::Screen::Device& shape, const std::string& language) {
    ScreenGame game(shape, language);
    const auto check = [&game](const auto& screen, const char* name) {
      game.ui()->ShowView(screen);
      game.Settle();
      game.Check(name);
    };
    const auto copy = Create<ZORUserDataRightsConfirmationController>("Confirmation");
    copy->SetTitleText(Text(Key::GDPR_SETTINGS_PORTABILITY));
    copy->SetMainText(Text(Key::GDPR_CONFIRMATION_PORTABILITY_BODY));
    copy->SetConfirmationCode(Text(Key::GDPR_CCPA_CONFIRMATION_PORTABILITY_CODE));
    copy->SetCopyConfirmButton(nullptr);
    check(copy, "data copy");
    game.ui()->DismissAllViewsImmediately();

    const auto deletion = Create<ZORUserDataRightsConfirmationController>("Confirmation");
    deletion->SetTitleText(Text(Key::GDPR_SETTINGS_REVOKE_CONSENT_TITLE));
    deletion->SetMainText(Text(Key::GDPR_CONFIRMATION_RTBF_BODY));
    deletion->SetConfirmationCode(Text(Key::GDPR_SETTINGS_REVOKE_CONSENT));
    deletion->SetDeleteConfirmButton(Text(Key::GDPR_SETTINGS_REVOKE_CONSENT_TITLE), nullptr);
    game.ui()->ShowView(deletion);
    game.Settle();
    game.Tap("Input");
    game.Type(Text(Key::GDPR_SETTINGS_REVOKE_CONSENT));
    game.Settle();
    game.Check("data delete");
    game.ui()->DismissAllViewsImmediately();

    const auto status = Create<ZORUserDataRightsRequestStatusController>("RequestStatus");
    status->SetStatusText(Text(Key::GDPR_PORTABILITY_STATUS_IN_PROGRESS));
    status->SetClaimCode("7F3K-99QX-02AB");
    check(status, "data status");
    game.ui()->DismissAllViewsImmediately();

    check(Create<ZORUserDataRightsOptOutController>("OptOut"), "data california");
    game.ui()->DismissAllViewsImmediately();

    const auto last = Create<ZORUserDataRightsRevokedController>("Revoked");
    last->SetTitleText(Text(Key::GDPR_SETTINGS_RTBF));
    last->SetMainText(Text(Key::GDPR_RTBF_FINAL_BODY));
    check(last, "data deleted");
  });
}

TEST(DataRightsScreensTest, WhatIsTypedStaysWhenTheDeviceIsTurned) {
  ScreenGame game({.width = 720, .height = 1280});
  const auto screen = Create<ZORUserDataRightsConfirmationController>("Confirmation");
  screen->SetCopyConfirmButton(nullptr);
  game.ui()->ShowView(screen);
  game.Settle();
  const std::string code = game.Find("CodeBottom")->GetComponent<engine::Label>()->text();
  EXPECT_EQ(code.size(), 8u) << "nobody gave it one";
  game.Tap("Input");
  game.Type("x" + code.substr(0, 4) + "y");
  engine::Screen::Simulate(engine::Screen::Device{.width = 1280, .height = 720});
  game.Settle();
  EXPECT_EQ(game.Find("Input")->GetComponent<engine::InputField>()->text(), code.substr(0, 4));
}

}  // namespace
}  // namespace ZOR
