#pragma once

#include "quorbi/model/Person.h"
#include "quorbi/rpc/QuorbiRpc.h"

/// The platform's players.
class PeopleRpc : public QuorbiRpc {
 public:
  QString name() const override { return "people"; }

  /// The account to which the device's tokens belong; never null.
  Future<Ref<Person>> getSelf() {
    return postWithAuth<Ref<Person>>(make<JsonRpcRequest>("getSelf"), readObject<Ref<Person>>);
  }
};
