#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/render/Texture.h"
#include "engine/scene/Component.h"
#include "foundation/ZORAsset.h"

namespace ZOR {

// The background picture of one month.
struct ZORDailyChallengeTheme {
  int32_t month = 1;
  std::string background;

  void Fields(engine::FieldVisitor& fields);
};
class ZORDailyChallengeThemeList final : public engine::Definition {
 public:
  std::vector<ZORDailyChallengeTheme> themes;

  const ZORDailyChallengeTheme* GetThemeForMonth(int32_t month) const;
  void Fields(engine::FieldVisitor& fields) override;
};

// Shows a month's background picture. Only this picture is loaded, and only while it is visible.
class ZORThemedDailyChallengeUI final : public engine::Component {
 public:
  void SetTheme(int32_t month);
  void UnloadCurrentTheme();

 protected:
  void OnRectChanged() override;

 private:
  int32_t shownMonth = 0;
  ZORAsset<engine::Texture> picture;
};

}  // namespace ZOR
