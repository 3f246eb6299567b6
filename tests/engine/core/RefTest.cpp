/*
 * Checks that a reference or callback notices when its target is gone. Several tests build an
 * Animal with Make, hand it to a Ref or Callback, drop the owning pointer and look at what a call
 * still does. The remaining ones cover equality of callbacks and lists that change while they run.
 * legs is both the state that calls change and the result of Speak, so one number shows whether a
 * call got through.
 */
#include "engine/core/Ref.h"

#include <gtest/gtest.h>

#include "engine/core/Callback.h"

namespace engine {
namespace {

struct Speaker {
  virtual ~Speaker() = default;
  virtual int Speak() = 0;
};

// The virtual base matters: getting from an Animal to its Speaker goes through the object itself,
// so a conversion after the memory is freed needs care.
struct Animal : Object, public virtual Speaker {
  int Speak() override { return legs; }
  void Grow(int by) { legs += by; }
  void Feed() { ++legs; }
  int legs = 4;
};

TEST(Ref, TestsAsMissingAtOnceAndThrowsOnceTheMemoryIsGone) {
  auto animal = Make<Animal>();
  const Ref<Animal> ref = animal;
  const Ref<Speaker> speaker = ref;
  EXPECT_TRUE(ref);
  EXPECT_EQ(speaker->Speak(), 4);
  EXPECT_TRUE(speaker == ref);

  animal = nullptr;
  EXPECT_FALSE(ref);
  EXPECT_EQ(ref.get(), nullptr);
  EXPECT_EQ(ref->legs, 4);  // code that is running may still use the object until the end of the frame
  Leftovers::Free();
  EXPECT_THROW(ref->Feed(), MissingReference);

  // Converting the reference must not read the object's freed memory.
  const Ref<Speaker> late = ref;
  EXPECT_FALSE(late);
  EXPECT_THROW(late->Speak(), MissingReference);
  EXPECT_TRUE(late == ref);

  const auto next = Make<Animal>();  // uses the freed slot again
  EXPECT_FALSE(ref);
  // The new animal may lie at the address that ref still remembers, so comparing addresses alone
  // would call them equal.
  EXPECT_FALSE(ref == next.get());
}

TEST(Ref, AnEmptyOneIsMissingAndThrows) {
  const Ref<Animal> nobody;
  EXPECT_FALSE(nobody);
  EXPECT_TRUE(nobody == nullptr);
  EXPECT_THROW(nobody->Feed(), MissingReference);
  EXPECT_FALSE(nobody.As<Speaker>());
}

TEST(Callback, DoesNothingWhenItsTargetIsGone) {
  auto animal = Make<Animal>();
  int heard = 0;
  const Callback<int> grow(animal, &Animal::Grow);
  const Callback<int> lambda(animal, [&heard](int by) { heard += by; });
  const Function<int()> legs(animal, &Animal::Speak);
  grow(2);
  lambda(3);
  EXPECT_EQ(legs(), 6);
  animal = nullptr;
  grow(2);
  lambda(3);
  // A Function whose target is gone has to return something, and for int that is 0.
  EXPECT_EQ(legs(), 0);
  EXPECT_EQ(heard, 3);
}

TEST(Callback, EqualsTheSameMethodOfTheSameTargetOnly) {
  Animal one, other;
  EXPECT_EQ(Callback<int>(&one, &Animal::Grow), Callback<int>(&one, &Animal::Grow));
  EXPECT_NE(Callback<int>(&one, &Animal::Grow), Callback<int>(&other, &Animal::Grow));
  EXPECT_NE(Callback<int>(&one, &Animal::Grow), Callback<int>(&one, &Animal::Feed));
  const Callback<> lambda(&one, [] {});
  const Callback<> copy = lambda;
  EXPECT_EQ(lambda, copy);
  // Lambdas are equal only by descent from one callback; two that are written alike differ.
  EXPECT_NE(lambda, Callback<>(&one, [] {}));
}

TEST(Callback, MayReplaceItselfWhileItRuns) {
  Animal animal;
  std::vector<int> heard;
  Callback<> next;
  // A text of 100 characters is too long for the string's own small buffer, so reading its size
  // after the assignment shows whether the running lambda outlives its replacement.
  next = Callback<>(&animal, [&next, &heard, text = std::string(100, 'x')] {
    next = nullptr;
    heard.push_back(static_cast<int>(text.size()));
  });
  next();
  EXPECT_EQ(heard, std::vector<int>{100});
  EXPECT_FALSE(next);
}

TEST(CallbackList, TriggersOnlyListenersFromBeforeTheTrigger) {
  Animal animal;
  CallbackList<int> list;
  const Callback<int> grow(&animal, &Animal::Grow);
  list += grow;
  list += grow;
  // Each trigger removes one of the two equal entries. The first trigger still runs both, 4 + 1 +
  // 1 = 6, and the second runs the one that is left, 6 + 1 = 7.
  list += Callback<int>(&animal, [&list, &grow] { list -= grow; });
  list.Trigger(1);
  EXPECT_EQ(animal.legs, 6);
  list.Trigger(1);
  EXPECT_EQ(animal.legs, 7);
}

}  // namespace
}  // namespace engine
