#pragma once

#include <cstdint>
#include <memory>

#include "engine/scene/Component.h"

namespace ZOR {

class ZORListViewEntryModelBase;

// A row of a list view: a copy of the list's template for its kind, which shows a model.
class ZORListViewEntryBase : public engine::Component {
 public:
  const std::shared_ptr<ZORListViewEntryModelBase>& dataModel() const { return _dataModel; }

  virtual void PopulateWithData(std::shared_ptr<ZORListViewEntryModelBase> model);
  void Refresh() { PopulateWithData(_dataModel); }

  // On the row's button, if it has one. 0 shows a dot.
  virtual void AddBadgeToButton(int32_t badgeCount) {}
  virtual void RemoveBadgeFromButton() {}

 protected:
  // Lists give rows only models of their own kind.
  template <class Model>
  Model& ModelAs() const {
    return dynamic_cast<Model&>(*_dataModel);
  }

 private:
  std::shared_ptr<ZORListViewEntryModelBase> _dataModel;
};

}  // namespace ZOR
