#pragma once

#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"

namespace ZOR {

// One row of the list, as one kind of device shows it.
class ZORListViewEntryBase : public engine::Component {
 public:
  virtual void RemoveBadgeFromButton() = 0;
};

// The list that settings and statistics are.
class ZORListViewController : public engine::Component {
 public:
  // Reads every row anew.
  virtual void Refresh() = 0;
  virtual std::vector<engine::Ref<ZORListViewEntryBase>> GetAllListViewEntriesForID(const std::string& id) const = 0;
};

}  // namespace ZOR
