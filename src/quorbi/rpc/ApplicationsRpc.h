/*
 * Fetches the platform's records of games, one by its id or as a list.
 */
#pragma once

#include "quorbi/model/QuorbiApplication.h"
#include "quorbi/rpc/QuorbiRpc.h"

/// The platform's records of its games.
class ApplicationsRpc : public QuorbiRpc {
 public:
  QString name() const override { return "applications"; }

  Future<std::vector<Ref<QuorbiApplication>>> listApplications() {
    // Null elements are skipped, and a null answer gives an empty list.
    return post<std::vector<Ref<QuorbiApplication>>>(JsonRpcRequest::reading("listApplications"));
  }
  Future<Ref<QuorbiApplication>> getApplicationWithoutTx(const QString& appId);
};
