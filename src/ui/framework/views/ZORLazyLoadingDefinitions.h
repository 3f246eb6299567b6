#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "foundation/ZORStringBackedAsset.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace ZOR {

// The paths of the templates that are loaded when their screen is first opened.
class ZORLazyLoadingDefinitions : public engine::Definition {
 public:
#define TEMPLATE(name) ZORStringBackedGameObjectAsset name;
#define TEMPLATE_LIST(name) std::vector<ZORStringBackedGameObjectAsset> name;
#include "ui/framework/views/LazyLoadingDefinitions.inc"
#undef TEMPLATE
#undef TEMPLATE_LIST

  // Other games keep the paths of some features in definitions of their own. This game has none.
  template <class T>
  engine::Ref<T> GetSubDefinition() const {
    return nullptr;
  }

  // Loads the templates of a screen's layouts. Leaves out empty paths; a template that doesn't exist becomes null.
  template <class T>
  static std::vector<engine::Ref<ZAVIMultiLayoutElement>> LoadResultsScreenOptions(
      const std::vector<ZORStringBackedGameObjectAsset>& assets) {
    std::vector<engine::Ref<ZAVIMultiLayoutElement>> options;
    for (const ZORStringBackedGameObjectAsset& asset : assets) {
      if (asset.IsSet()) options.push_back(asset.LoadFromResources<T>());
    }
    return options;
  }

  void Fields(engine::FieldVisitor& fields) override;
};

}  // namespace ZOR
