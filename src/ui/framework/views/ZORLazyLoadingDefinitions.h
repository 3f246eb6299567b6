#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "foundation/ZORStringBackedAsset.h"
#include "ui/framework/views/ZORMultiLayoutElementBase.h"

namespace ZOR {

// Where the templates of all screens lie that the UI manager and the features open on demand.
class ZORLazyLoadingDefinitions : public engine::Definition {
 public:
#define TEMPLATE(name) ZORStringBackedGameObjectAsset name;
#define TEMPLATE_LIST(name) std::vector<ZORStringBackedGameObjectAsset> name;
#include "ui/framework/views/LazyLoadingDefinitions.inc"
#undef TEMPLATE
#undef TEMPLATE_LIST

  // Further templates of a feature; this game has none.
  template <class T>
  engine::Ref<T> GetSubDefinition() const {
    return nullptr;
  }

  // One for each path that is set, missing where it leads nowhere.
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
