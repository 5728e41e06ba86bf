namespace tour;

/// <summary>How he fights: with whoever stands first in his lists.</summary>
sealed partial class Traveller
{
    /// <summary>Makes a team of the first monsters in the list, unless the last one is still there.</summary>
    public void choose(int count = 4)
    {
        reach("the choice of a team", static () => hasTeam || Sight.find("monsterList/0") != null);
        if (hasTeam) return;
        for (int i = 0; i < count; i++) press($"monsterList/{i}");
    }

    static bool hasTeam => View.getFirstWindow()?.node.below<PrepareSlot>().Any(static slot => slot.ally != null) == true;

    /// <summary>Begins the battle that is prepared, and lets the monsters fight by themselves.</summary>
    public void fight()
    {
        begin("startBtn");
        // Some battles are long, but something has to go on.
        for (var (turn, isOver) = (-1, false); !isOver;)
            reach("the next turn of the battle", () =>
            {
                if (!Runtime.battle.isAuto && Sight.find("autoBtn") is { } auto) walker.tap(auto);
                else if (View.isAnimateOpen(WINDOW_ID.DIALOG)) walker.tap(0.6f, 0.2f);
                // Lessons are for fingers, and so are their hints, also one about the last blow.
                else if (Runtime.battle.isTrain) walker.tap(enemy ?? Screen.size / 2);
                isOver = View.isAnimateOpen(WINDOW_ID.RESULT);
                int before = turn;
                turn = Runtime.battle.allyTurnCount;
                return isOver || turn != before;
            });
    }

    /// <summary>Where somebody stands who can be attacked.</summary>
    static Vector2? enemy
    {
        get
        {
            var standing = Runtime.battle.units.Values.FirstOrDefault(static unit => unit is { camp: BATTLE_CAMP.ENEMY, isDied: false, isReserve: false });
            if (standing == null || BattleHelper.scene?.getRole(standing.id) is not { } role || BattleHelper.camera is not { } camera) return null;
            var at = camera.toScreen(role.node.position + Vector3.UnitY);
            return new(at.X, at.Y);
        }
    }

    /// <summary>Begins the battle that is prepared, and leaves it to the monsters while he does something else.</summary>
    public void leave()
    {
        begin("repeatBtn");
        press("backgroundBtn yesBtn");
        reach("the town", static () => LevelManager.curScene == SCENE.UI && !View.loadingScreen.isShown);
        open(WINDOW_ID.BACKGROUND, "backgroundBtn");
    }

    void begin(string start)
    {
        press(start);
        reach("the battle", () =>
        {
            // Somebody may have advice for the team.
            if (View.isAnimateOpen(WINDOW_ID.CONFIRM) && Sight.find("yesBtn") is { } anyway) walker.tap(anyway);
            return LevelManager.curScene == SCENE.BATTLE && !View.loadingScreen.isShown;
        });
    }

    /// <summary>Begins the battle that is prepared, and gives it up.</summary>
    /// <param name="orders">What he wants there first, below the pause button.</param>
    public void surrender(string orders = "", string start = "startBtn")
    {
        begin(start);
        press($"settingBtn {orders} abandonBtn yesBtn");
        reach("the result", static () => View.isAnimateOpen(WINDOW_ID.RESULT));
    }
}
