#pragma once

#include "ui/manager/ZAVUIManager.h"

namespace ZOR {

class QuarrowLazyLoadingDefinitions;

// The UI manager of this game.
class QuarrowUIManager : public ZAVUIManager {
 public:
  static engine::Ref<QuarrowUIManager> gameInstance() { return instance().As<QuarrowUIManager>(); }

  const ZORLazyLoadingDefinitions& prefabDefs() const override;
  void ShowSettingsMenu() override {}

  void Fields(engine::FieldVisitor& fields) override;

 private:
  engine::Ref<QuarrowLazyLoadingDefinitions> definitions;
};

}  // namespace ZOR
