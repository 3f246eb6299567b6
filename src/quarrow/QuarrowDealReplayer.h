#pragma once

#include "cards/ZORDealReplayer.h"

namespace ZOR {

// Shows solutions of this game, which may contain the mini-shuffle.
class QuarrowDealReplayer final : public ZORDealReplayer {
 public:
  using ZORDealReplayer::ZORDealReplayer;

 protected:
  void PerformNextMove() override;
};

}  // namespace ZOR
