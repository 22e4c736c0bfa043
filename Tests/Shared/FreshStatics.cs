using Xunit.v3;

[assembly: AssemblyFixture<Velquor.Tests.FreshStatics>]

namespace Velquor.Tests;

/// <summary>Has the owners of static state reset it after every test, so that no test needs a list of what to take back.</summary>
public sealed class FreshStatics : INotifyTestLifecycle
{
    public void OnTestStarting(IXunitTest test)
    {
    }

    public void OnTestFinished(IXunitTest test) => StaticState.End(Lifetime.Host);
}
