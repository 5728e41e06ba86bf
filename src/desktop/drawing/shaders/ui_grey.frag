vec3 recolor(vec3 color) { return grey(color); }
