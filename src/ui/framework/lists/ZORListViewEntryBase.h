#pragma once

#include <cstdint>
#include <memory>

#include "engine/scene/Component.h"

namespace ZOR {

class ZORListViewEntryModelBase;

// A row of a list view. It is copied from the list's template for this kind of row, and shows a model.
class ZORListViewEntryBase : public engine::Component {
 public:
  const std::shared_ptr<ZORListViewEntryModelBase>& dataModel() const { return _dataModel; }

  virtual void PopulateWithData(std::shared_ptr<ZORListViewEntryModelBase> model);
  void Refresh() { PopulateWithData(_dataModel); }

  // Shows a number on the row's button, if the row has a button. A count of 0 shows a dot.
  virtual void AddBadgeToButton(int32_t badgeCount) {}
  virtual void RemoveBadgeFromButton() {}

 protected:
  // The row's model. Throws std::bad_cast if the model is of another class.
  template <class Model>
  Model& ModelAs() const {
    return dynamic_cast<Model&>(*_dataModel);
  }

 private:
  std::shared_ptr<ZORListViewEntryModelBase> _dataModel;
};

}  // namespace ZOR
