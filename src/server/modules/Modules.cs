using server.game;
using server.modules.monsters;
using server.modules.gear;

namespace server.modules;

static class Modules
{
    /// <summary>In the order in which they greet a new player: the first one gives him a purse for the rest.</summary>
    public static IServerModule[] create(Players players, Random random) =>
        [new UserModule(players), new ProfileModule(players), new MonsterModule(), new BankModule(), new GrowthModule(random), new PhysiqueModule(random), new TalentModule(), new AidModule(), new AiModule(), new ReviewModule(players),
            new RuneModule(random), new StoneModule(random), new RelicModule(random), new LootModule(),
            new SummonModule(random), new CraftModule(random), new CardModule(), new BeginningModule()];
}
