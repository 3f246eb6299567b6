#pragma once

#include "cards/ZORDealReplayer.h"

namespace ZOR {

// Solutions of this game may have the mini-shuffle in them.
class QuarrowDealReplayer final : public ZORDealReplayer {
 public:
  using ZORDealReplayer::ZORDealReplayer;

 protected:
  void PerformNextMove() override;
};

}  // namespace ZOR
