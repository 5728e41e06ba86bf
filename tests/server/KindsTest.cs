using System.Reflection;
using protocol;
using server.game;
using server.store;

namespace tests.server;

public sealed class KindsTest
{
    /// <summary>Some are stored so rarely that nobody would notice before it happens to a player.</summary>
    [Fact]
    public void whatever_is_stored_has_a_name()
    {
        var called = genericCalls(typeof(Owner).Module).Where(static call => call.DeclaringType == typeof(Owner)).Select(static call => call.GetGenericArguments()[0]).Distinct().ToList();
        Assert.InRange(called.Count, 50, int.MaxValue);
        Assert.All(called, static kind => Kinds.of(kind));
        Assert.Throws<InvalidOperationException>(static () => Kinds.of<pb_login.C_LOGIN>());
    }

    static IEnumerable<MethodInfo> genericCalls(Module module)
    {
        const int firstRow = 0x2B000001;
        for (int row = firstRow; ; row++)
        {
            MethodBase? method = null;
            try
            {
                method = module.ResolveMethod(row);
            }
            catch (ArgumentOutOfRangeException)
            {
                yield break;
            }
            catch (ArgumentException)
            {
                // A call within a generic method, which says nothing about a kind.
            }
            if (method is MethodInfo call) yield return call;
        }
    }
}
