#pragma once

#include "engine/core/Callback.h"

namespace engine {
class HttpTransfer;
}

namespace ZOR {

class ZAVRESTResponse;

// A running request. Keep this object only if you want to cancel the request; the request also runs without it.
class ZAVRESTRequest final : public engine::Object {
 public:
  explicit ZAVRESTRequest(engine::Callback<const ZAVRESTResponse&> argOnComplete);

  // True until the handler has returned.
  bool IsPending() const { return _isPending; }
  // The handler isn't called after this.
  void Cancel();

 private:
  friend class ZORNetworkingManager;

  void OnRequestComplete(const ZAVRESTResponse& response);
  void CleanUp();

  bool _isPending = true;
  engine::Ref<engine::HttpTransfer> restRequest;
  engine::Callback<const ZAVRESTResponse&> onCompleteCallBack;
};

}  // namespace ZOR
