/*
 * Turns the place in _status into the look of the cell. updatePrepareData reads the state that
 * belongs to that place, reduces it to a check, a sign, a siege count and an inactive flag, and
 * draws them; updateUIEnable then chooses between alert, speed and level. Both need _monster, so
 * refresh stores it first and decorate tests it before calling. showSpeed keeps no state and draws
 * on whatever label and icon it is given.
 */
using System.Globalization;
using module.support;
using runtime.monster;

/// <summary>What the player does with the monster, in the kind of window that shows it.</summary>
public sealed partial class MonslotMedium
{
    const int highestLevel = 60;

    /// <summary>Here its speed and its runes matter.</summary>
    bool isForTeams => _status is MONPLACE.PREPARE or MONPLACE.PLACEMENT or MONPLACE.DECK;

    void updatePrepareData()
    {
        var (monster, signs) = (_monster!, Config.sprite);
        bool isChecked = false, inactive = false;
        int siege = 0;
        Sprite? sign = null;
        switch (_status)
        {
            case MONPLACE.PREPARE:
                var prepared = monster.getPrepareData();
                (isChecked, siege) = (prepared.isChecked, prepared.siegeUsedCount);
                // The ban outranks the check here, but on the next line a checked monster keeps
                // its button active even if it is banned.
                sign = prepared.isBanned ? signs.signMonslotBanned : isChecked ? signs.signMonslotUsing : null;
                inactive = !isChecked && (prepared.isNotavailable || prepared.isBanned);
                break;
            case MONPLACE.POWERUP:
                var powerup = monster.getPowerupData();
                (isChecked, inactive) = (powerup.isTarget, powerup.isLock);
                // The first match wins: a target that is also in defence shows only the main sign.
                // With no match the sign is null, which hides the icon.
                sign = powerup.isTarget ? signs.signMonslotMain
                    : powerup.isMaterial || powerup.isInheritDst ? signs.signMonslotUsing
                    : monster.isRep ? signs.signMonslotRep
                    : monster.inDefence ? signs.signMonslotDefense
                    : monster.inBattle ? signs.signMonslotBattle : null;
                break;
            case MONPLACE.PLACEMENT or MONPLACE.DECK or MONPLACE.MANAGE or MONPLACE.SELECT:
                // The last arm serves SELECT alone, as the outer case lets only these four places
                // in.
                var choice = _status switch
                {
                    MONPLACE.PLACEMENT => monster.getPlacementData(),
                    MONPLACE.DECK => monster.getDeckData(),
                    MONPLACE.MANAGE => monster.getManageData(),
                    _ => monster.getSelectData(),
                };
                (isChecked, inactive) = (choice.isChecked, !choice.isChecked && choice.isNotavailable);
                sign = isChecked ? signs.signMonslotUsing : null;
                // SELECT shows marks from 1 upwards, while refresh has just hidden those below 2.
                if (_status == MONPLACE.SELECT) showMark(monster.mark >= 1);
                break;
        }
        // A place without a case above, such as NONE, comes here with the defaults: plain rim, no
        // sign, no siege count, active button.
        rimImage.sprite = isChecked ? signs.rimSelect : signs.rimUnselect;
        showCheck(sign);
        setSiegeCount(siege);
        maxLabel.node.active = _status == MONPLACE.POWERUP && monster.level == monster.maxLevel;
        leaderIcon.node.active = isForTeams && monster.leaderEffect != null;
        updateUIEnable();
        setInactive(inactive);
    }

    /// <summary>A warning if a full-grown monster lacks runes, else its speed or its level.</summary>
    void updateUIEnable()
    {
        var monster = _monster!;
        bool counts = isForTeams || _status == MONPLACE.MANAGE;
        // An alert needs runes to be lacking and speed needs them complete, so the two exclude
        // each other; the level shows when neither holds.
        bool alert = counts && monster.level == highestLevel && !monster.fullyRuned;
        bool fast = counts && monster.fullyRuned && Setting.gameplay.isSpeedIconMode;
        alertImage.node.active = alert;
        speedObj.active = fast;
        face.levelShown = !fast && !alert;
        if (fast) showSpeed(monster, isForTeams ? _status : MONPLACE.NONE, speedLabel, speedIcon);
    }

    /// <summary>With what its team gives to it, in another colour if that is anything.</summary>
    public static void showSpeed(Monster monster, MONPLACE place, Text label, Image icon)
    {
        // No team means a bonus of 0. A speed of 100 with a bonus of 15 reads 115 in yellow.
        int bonus = TeamBuilder.getTeam(monster, place)?.getTeamAttr(monster).speed ?? 0;
        label.text = (monster.speed + bonus).ToString(CultureInfo.InvariantCulture);
        label.color = icon.color = bonus >= 1 ? Config.color.yellow : Config.color.white;
    }
}
