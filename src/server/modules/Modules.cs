using server.game;
using server.modules.monsters;
using server.modules.runes;

namespace server.modules;

static class Modules
{
    /// <summary>In the order in which they greet a new player: the first one gives him a purse for the rest.</summary>
    public static IServerModule[] create(Players players, Random random) =>
        [new UserModule(players), new ProfileModule(players), new MonsterModule(), new BankModule(), new GrowthModule(random), new PhysiqueModule(random), new TalentModule(),
            new RuneModule(random), new StoneModule(random), new BeginningModule()];
}
