#pragma once

#include "care/ZORUserDataRightsConsentPopupController.h"
#include "care/ZORUserDataRightsFlags.h"
#include "engine/core/PerGame.h"

namespace ZOR {

// Asks new players for their consent to the use of data, or informs them, before the game loads. Players who move to
// another region are asked again. The game doesn't load until the player accepts.
class ZORUserDataRightsConsentHandler : public engine::Component {
 public:
  // Whether the player has declined since the start of the game.
  static bool didShowInitialRevokePopup() { return *_didShowInitialRevokePopup; }

  bool ShouldShowUserDataRightsConsent() const;
  void Init(engine::Callback<> argOnAccepted);

  void Fields(engine::FieldVisitor& fields) override;

 protected:
  using Texts = ZORUserDataRightsConsentPopupController::Texts;
  struct AllTexts {
    Texts gdprConsent, gdprRevoked, ccpaConsent, ccpaOptOut, restOfWorld;
  };
  virtual const AllTexts& GetTexts() const;
  // The region whose rules apply to the player.
  virtual UserDataRightsDesignation GetFlow() const;

 private:
  // Shows a popup and removes the last one.
  void Show(const Texts& texts, engine::Callback<> onButton1, engine::Callback<> onButton2 = nullptr);
  void ShowConsentPopup();
  void ConsentApproved();
  void GDPR_ConsentRevoked();
  void CCPA_ShowOptOutPopup();
  void CCPA_ConsentAndOptIn();
  void CCPA_ConsentAndOptOut();

  static inline engine::PerGame<bool> _didShowInitialRevokePopup;

  // Set in the scene.
  engine::Ref<ZORUserDataRightsConsentPopupController> consentPopupPrefab;
  engine::Ref<engine::SceneObject> consentPopupBackground;

  engine::Ref<ZORUserDataRightsConsentPopupController> popup;
  engine::Callback<> consentApproveAction;
};

}  // namespace ZOR
