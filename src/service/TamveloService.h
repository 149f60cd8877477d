#pragma once

class Services;

/// A service that knows the registry it belongs to.
class TamveloService {
 public:
  virtual ~TamveloService() = default;

  Services* services() const { return services_; }
  /// The last step of wiring, when all services are there. In its `setUp` a service finds those
  /// that were made before it, such as `$userData()`. One that has more than one address wires the
  /// rest here.
  virtual void setServices(Services* services) { services_ = services; }

 private:
  Services* services_ = nullptr;  // for all players
};
