#include "foundation/ZOREvent.h"

#include <gtest/gtest.h>

#include <stdexcept>

namespace ZOR {
namespace {

struct Hearer : engine::Object {
  explicit Hearer(std::string& h, char n) : heard(h), name(n) {}
  void Hear() { heard += name; }
  std::string& heard;
  char name;
};

TEST(ZOREvent, CallsEachListenerOnceInTheOrderOfSubscription) {
  std::string heard;
  Hearer a(heard, 'a'), b(heard, 'b');
  ZOREvent<> event;
  event += {&a, &Hearer::Hear};
  event += {&b, &Hearer::Hear};
  event += {&a, &Hearer::Hear};
  event.Trigger();
  EXPECT_EQ(heard, "ab");
  event -= {&a, &Hearer::Hear};
  event.Trigger();
  EXPECT_EQ(heard, "abb");
}

TEST(ZOREvent, DuringATriggerListenersLeaveAtOnceAndJoinForTheNextOne) {
  std::string heard;
  Hearer a(heard, 'a'), b(heard, 'b'), c(heard, 'c');
  ZOREvent<> event;
  const engine::Callback<> change(&a, [&] {
    heard += '!';
    event -= change;
    event -= {&b, &Hearer::Hear};
    event += {&c, &Hearer::Hear};
  });
  event += change;
  event += {&b, &Hearer::Hear};
  event += {&a, &Hearer::Hear};
  event.Trigger();
  EXPECT_EQ(heard, "!a");
  event.Trigger();
  EXPECT_EQ(heard, "!aac");
}

TEST(ZOREvent, AnExceptionReachesTheCallerAndLeavesTheEventUsable) {
  std::string heard;
  Hearer a(heard, 'a'), b(heard, 'b');
  ZOREvent<> event;
  bool throws = true;
  event += {&a, [&throws] {
              if (throws) throw std::runtime_error("listener");
            }};
  event += {&b, &Hearer::Hear};
  EXPECT_THROW(event.Trigger(), std::runtime_error);
  EXPECT_EQ(heard, "");
  throws = false;
  event.Trigger();
  EXPECT_EQ(heard, "b");
}

TEST(ZOREvent, DropsListenersThatHaveNoTargetOrLostIt) {
  std::string heard;
  ZOREvent<> event;
  event += engine::Callback<>([&heard] { heard += '?'; });
  auto gone = engine::Make<Hearer>(heard, 'g');
  event += {gone, &Hearer::Hear};
  gone = nullptr;
  event.Trigger();
  EXPECT_EQ(heard, "");
}

}  // namespace
}  // namespace ZOR
