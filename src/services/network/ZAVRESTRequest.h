#pragma once

#include "engine/core/Callback.h"

namespace engine {
class HttpTransfer;
}

namespace ZOR {

class ZAVRESTResponse;

// A request on its way. It goes on without this handle, which only serves to ask and to cancel.
class ZAVRESTRequest final : public engine::Object {
 public:
  explicit ZAVRESTRequest(engine::Callback<const ZAVRESTResponse&> argOnComplete);

  // Until its handler is done with the answer.
  bool IsPending() const { return _isPending; }
  // From here on the handler isn't called.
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
