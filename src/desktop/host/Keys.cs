using SDL;

namespace desktop;

/// <summary>Which key of the program a key of the keyboard is.</summary>
static class Keys
{
    const SDL_Keymod command = SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI;

    public static Key find(in SDL_KeyboardEvent raw)
    {
        if ((raw.mod & command) != 0 && (raw.mod & SDL_Keymod.SDL_KMOD_ALT) == 0)
            return raw.key switch
            {
                SDL_Keycode.SDLK_C => Key.copy,
                SDL_Keycode.SDLK_X => Key.cut,
                SDL_Keycode.SDLK_V => Key.paste,
                SDL_Keycode.SDLK_A => Key.selectAll,
                SDL_Keycode.SDLK_F12 => Key.console,
                _ => Key.none,
            };
        return raw.key switch
        {
            SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.escape,
            SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.enter,
            SDL_Keycode.SDLK_TAB => Key.tab,
            SDL_Keycode.SDLK_BACKSPACE => Key.backspace,
            SDL_Keycode.SDLK_DELETE => Key.delete,
            SDL_Keycode.SDLK_LEFT => Key.left,
            SDL_Keycode.SDLK_RIGHT => Key.right,
            SDL_Keycode.SDLK_UP => Key.up,
            SDL_Keycode.SDLK_DOWN => Key.down,
            SDL_Keycode.SDLK_HOME => Key.home,
            SDL_Keycode.SDLK_END => Key.end,
            _ => Key.none,
        };
    }

    /// <summary>F11, or Alt and Enter.</summary>
    public static bool changesFullScreen(in SDL_KeyboardEvent raw) =>
        raw.key == SDL_Keycode.SDLK_F11 || (raw.key == SDL_Keycode.SDLK_RETURN && (raw.mod & SDL_Keymod.SDL_KMOD_ALT) != 0);
}
